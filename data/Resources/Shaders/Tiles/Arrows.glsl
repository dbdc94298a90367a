// Arrows that run forward with _USTime, and fade over the last share _Fade of their way.
uniform float _USTime, _Fade;

vec4 Paint(vec4 color, vec2 uv) {
  float along = fract(uv.y * 2 + abs(uv.x - 0.5) * 1.4 - _USTime * 1.5);
  float arrow = smoothstep(0.0, 0.06, along) * (1 - smoothstep(0.36, 0.42, along));
  return vec4(color.rgb, color.a * mix(0.35, 1, arrow) * clamp((1 - uv.y) / max(_Fade, 0.001), 0, 1));
}
