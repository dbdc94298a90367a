vec4 Paint(vec4 color, vec2 uv) {
  return vec4(vec3(dot(color.rgb, vec3(0.3, 0.59, 0.11))), color.a);
}
