vec4 Paint(vec4 color, vec2 uv) { return vec4(0, 0, 0, 1); }
