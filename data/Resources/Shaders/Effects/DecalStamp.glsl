// Adds a splash with lobes and a few drops around it.
uniform vec4 _Vector2;  // its place
uniform float _Rotate, _Scale, _Float;  // the last one is the picture's side, in cells

vec4 Paint(vec4 color, vec2 uv) {
  vec2 place = (uv - _Vector2.xy) * _Float / _Scale;
  float away = length(place), turn = atan(place.y, place.x) + _Rotate;
  float edge = 0.34 + 0.05 * sin(turn * 5) + 0.04 * sin(turn * 3 + _Rotate);
  float drop = length(vec2(away - 0.52, fract(turn * 0.955) * 0.5 - 0.25));
  float ink = max(smoothstep(edge, edge - 0.04, away), smoothstep(0.07, 0.05, drop));
  return vec4(max(color.r, ink), 0, 0, 1);
}
