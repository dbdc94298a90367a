// Lights up with CandyIntensity, while the player holds a trap that needs a wall.
uniform float CandyIntensity;

vec4 Paint(vec4 color, vec2 uv) { return vec4(mix(color.rgb, vec3(1, 0.96, 0.7), CandyIntensity * 0.3), color.a); }
