// A round opening of _Scale times the picture's half diagonal; the colour covers the rest.
uniform float _Scale;

vec4 Paint(vec4 color, vec2 uv) {
  vec2 pixels = (uv - 0.5) / vec2(dFdx(uv.x), dFdy(uv.y));
  float whole = length(0.5 / vec2(dFdx(uv.x), dFdy(uv.y)));
  color.a *= clamp(length(pixels) - whole * _Scale + 0.5, 0, 1);
  return color;
}
