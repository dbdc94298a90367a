// A disc with a clear border.
vec4 Paint(vec4 color, vec2 uv) {
  float away = length(uv * 2 - 1);
  float border = smoothstep(0.93, 0.96, away);
  return vec4(color.rgb, mix(color.a, min(color.a * 2.4, 1), border) * (1 - smoothstep(0.985, 1.0, away)));
}
