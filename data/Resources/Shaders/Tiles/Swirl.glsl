// A portal's mouth, which lights up with _Progress.
uniform float _UnscaleTime, _Progress;

vec4 Paint(vec4 color, vec2 uv) {
  vec2 p = uv * 2 - 1;
  float away = length(p), arm = sin(atan(p.y, p.x) * 3 + away * 9 + _UnscaleTime * 4);
  vec3 shade = mix(vec3(0.16, 0.1, 0.3), color.rgb, max(smoothstep(0.0, 0.6, arm) * away, _Progress));
  return vec4(shade, 1 - smoothstep(0.94, 1.0, away));
}
