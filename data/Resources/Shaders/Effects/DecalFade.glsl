uniform float _Share;

vec4 Paint(vec4 color, vec2 uv) { return vec4(max(color.r - _Share, 0), 0, 0, 1); }
