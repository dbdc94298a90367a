// A ring that fills clockwise from the top.
uniform float _Rotate;

vec4 Paint(vec4 color, vec2 uv) {
  vec2 place = uv * 2 - 1;
  float away = length(place), turn = fract(atan(place.x, place.y) / 6.2831853);
  float ring = smoothstep(0.58, 0.64, away) * (1 - smoothstep(0.94, 1, away));
  return turn < _Rotate ? vec4(color.rgb, color.a * ring) : vec4(0.15, 0.13, 0.2, 0.5 * ring);
}
