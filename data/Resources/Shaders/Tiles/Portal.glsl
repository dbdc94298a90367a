// Turns to stone with _StoneProgress.
uniform float _StoneProgress;

vec4 Paint(vec4 color, vec2 uv) { return vec4(mix(color.rgb, vec3(0.56, 0.55, 0.58), _StoneProgress), color.a); }
