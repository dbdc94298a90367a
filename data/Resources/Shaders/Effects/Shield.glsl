// The colour that the shield's strength gives it.
uniform vec4 _OutlineColor;

vec4 Paint(vec4 color, vec2 uv) { return vec4(_OutlineColor.rgb, color.a); }
