// Small waves that come and go. The pattern fits from one cell to the next; a surface is so many cells wide.
uniform float _UnscaleTime, _Cells;

vec4 Paint(vec4 color, vec2 uv) {
  vec2 p = uv * _Cells * 6.2832;
  float wave = sin(p.y * 2 + sin(p.x + _UnscaleTime * 0.9) * 1.3) * sin(p.x - p.y + _UnscaleTime * 0.7);
  return vec4(mix(color.rgb, vec3(1), smoothstep(0.78, 0.95, wave) * 0.3), color.a);
}
