// The ribs of a caterpillar track, which run at _U_Speed_b.
uniform float _UnscaleTime, _U_Speed_b;

vec4 Paint(vec4 color, vec2 uv) {
  float rib = step(0.55, fract(uv.y * 3 + _UnscaleTime * _U_Speed_b * 5));
  return vec4(color.rgb * mix(1.0, 0.55, rib), color.a);
}
