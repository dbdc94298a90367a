// Somebody who gets a shock: light and dark change places, tinted like a spark.
vec4 Paint(vec4 color, vec2 uv) {
  float dark = 1.0 - dot(color.rgb, vec3(0.3, 0.6, 0.1));
  return vec4(mix(vec3(0.12, 0.14, 0.4), vec3(1.0, 1.0, 0.7), smoothstep(0.3, 0.75, dark)), color.a);
}
