// A rounded square with a clear border. _OC, where it is set, replaces the colour.
uniform vec4 _OC;

vec4 Paint(vec4 color, vec2 uv) {
  if (_OC.a > 0) color = _OC;
  float away = length(max(abs(uv * 2 - 1) - 0.7, 0)) / 0.3;
  return vec4(color.rgb, color.a * mix(0.45, 1.4, smoothstep(0.5, 0.62, away)) * (1 - smoothstep(0.9, 1.0, away)));
}
