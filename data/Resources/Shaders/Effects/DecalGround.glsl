uniform vec4 _Ink;

vec4 Paint(vec4 color, vec2 uv) { return vec4(_Ink.rgb, _Ink.a * smoothstep(0.0, 0.5, color.r)); }
