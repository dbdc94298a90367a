// Shows only the middle of a line.
vec4 Paint(vec4 color, vec2 uv) { return vec4(color.rgb, color.a * (1 - smoothstep(0.06, 0.09, abs(uv.y - 0.5)))); }
