/*
 * Holds the GLSL text of the programs that draw shapes, depths, flat things, the sky and the
 * passes over a whole frame. Texts without a #version line are only parts: kShapePlace goes before
 * a shape's vertex shader, and kFragmentHead, the settings and a Paint function go before the
 * fragment shaders of shapes and flat things. The names and types of what a vertex shader hands on
 * must match those its fragment shader takes in. Shapes and flat things write colours already
 * multiplied by their alpha.
 */
#include "engine/picture/Shaders.h"

// Colours come and go as designers write them (sRGB); light is added up in linear numbers.

namespace engine {

// The beginning of both vertex shaders for shapes.
const char* const kShapePlace = R"(#version 330 core
layout(location = 0) in vec3 place;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec3 inset;
layout(location = 3) in vec2 uv;
layout(location = 4) in vec4 right;    // w: radius of the rounding
layout(location = 5) in vec4 up;       // w: share that is eaten away
layout(location = 6) in vec4 forward;  // w: how it is lit
layout(location = 7) in vec4 origin;
layout(location = 8) in vec4 color;
layout(location = 9) in vec4 glow;

// The rounding keeps its radius however the shape is stretched.
vec3 InWorld(out vec3 worldNormal) {
  vec3 size = max(vec3(length(right.xyz), length(up.xyz), length(forward.xyz)), 1e-5);
  float radius = min(right.w, min(size.x, min(size.y, size.z)) * 0.5);
  vec3 local = place - inset * radius / size;
  vec3 turned = normal / (size * size);
  worldNormal = normalize(right.xyz * turned.x + up.xyz * turned.y + forward.xyz * turned.z);
  return origin.xyz + right.xyz * local.x + up.xyz * local.y + forward.xyz * local.z;
}
)";

const char* const kShapeVertexShader = R"(
uniform mat4 view;
uniform mat4 toShadow;
uniform mat4 toSky;
uniform vec3 toSun;
uniform float shadowOffset, skyReach;
invariant gl_Position;  // a coat lies exactly on what it dresses
out vec3 worldPlace, worldNormal, shadowPlace, skyPlace;
out vec2 textureUv;
flat out vec4 surface;
flat out vec3 light;
flat out vec2 traits;  // how it is lit, share that is eaten away
out float open;        // how much of the sky reaches it: less towards the foot
void main() {
  worldPlace = InWorld(worldNormal);
  gl_Position = view * vec4(worldPlace, 1);
  // The flatter the sun strikes a surface, the further it must keep from its own shadow.
  float keepsOff = shadowOffset * (2.5 - 1.5 * abs(dot(worldNormal, toSun)));
  shadowPlace = (toShadow * vec4(worldPlace + worldNormal * keepsOff, 1)).xyz;
  // Walls look a little away from themselves.
  skyPlace = (toSky * vec4(worldPlace + vec3(worldNormal.x, 0, worldNormal.z) * skyReach, 1)).xyz;
  textureUv = uv;
  surface = color;
  light = glow.rgb;
  traits = vec2(forward.w, up.w);
  float height = abs(right.y) + abs(up.y) + abs(forward.y);
  open = clamp((worldPlace.y - origin.y) / max(height, 1e-4) + 0.5, 0, 1);
}
)";

// What stands between these two is how a material's own shader paints.
const char* const kFragmentHead = R"(#version 330 core
uniform sampler2D picture;
)";
// A material's own shader must define Paint with this same signature, as both fragment shaders
// call it. It gets the colour after the texture has been applied; for shapes that is before holes
// are cut and light is added, so its alpha decides about holes and its colours are still sRGB.
const char* const kPlainPaint = R"(
vec4 Paint(vec4 color, vec2 uv) { return color; }
)";

const char* const kShapeFragmentShader = R"(
uniform sampler2DShadow shadows;
uniform vec3 toSun, sunColor, skyColor, groundColor, eye;
uniform vec4 haze;  // colour, thickness
uniform sampler2D surroundings;
uniform bool solid;
uniform float shadowStrength, shadowTexel, skyDepth, skyReach;
uniform mat4 grading;
in vec3 worldPlace, worldNormal, shadowPlace, skyPlace;
in vec2 textureUv;
flat in vec4 surface;
flat in vec3 light;
flat in vec2 traits;
in float open;
out vec4 result;

vec3 ToLinear(vec3 c) { return c * (c * (c * 0.305306011 + 0.682171111) + 0.012522878); }
// Within two steps of 255. Black comes out below 0, which is as black.
vec3 FromLinear(vec3 c) {
  c = max(c, 0);
  return 1.32585 * sqrt(c) - c * (0.3982 - 0.10535 * c) - 0.03043;
}

// Near to exp(-x).
float Fading(float x) { return 1 / (1 + x * (1 + x * (0.48 + x * 0.235))); }
vec3 Fading(vec3 x) { return 1 / (1 + x * (1 + x * (0.48 + x * 0.235))); }

float Lit(vec2 texels) {
  return texture(shadows, vec3(shadowPlace.xy + texels * shadowTexel, shadowPlace.z));
}

float Sunlight() {
#if SHADOW_SAMPLES == 4
  float lit = (Lit(vec2(-0.9, -0.4)) + Lit(vec2(0.4, -0.9)) + Lit(vec2(-0.4, 0.9)) + Lit(vec2(0.9, 0.4))) / 4;
#else
  float lit = (Lit(vec2(-1.5, -1.5)) + Lit(vec2(1.5, -1.5)) + Lit(vec2(-1.5, 1.5)) + Lit(vec2(1.5, 1.5))) / 4;
  // Only the shadows' edges need more. A software rasteriser skips loops, but no branches.
  for (bool edge = lit > 0.01 && lit < 0.99; edge; edge = false) {
    lit *= 4;
    for (int i = 0; i < 8; ++i) lit += Lit(vec2(cos(i * 0.785), sin(i * 0.785)) * 0.9);
    lit /= 12;
  }
#endif
  return mix(1, lit, shadowStrength);
}

// How much things around and above hide of the sky.
float HiddenAt(vec2 place) {
  vec4 above = (skyPlace.z - texture(surroundings, place)) * skyDepth / skyReach;
  vec4 hidden = clamp(above - 0.15, 0, 1) * clamp(1.2 - above * 0.3, 0.1, 1);  // what is high above hides less
  return dot(hidden, vec4(0.25));
}
float Hidden() {
#if SKY_SAMPLES == 1
  return HiddenAt(skyPlace.xy);
#else
  // Blended afterwards: heights between a roof and the ground would draw a line around its shadow.
  vec2 size = vec2(textureSize(surroundings, 0)), place = skyPlace.xy * size - 0.5, share = fract(place);
  vec4 ends = vec4(floor(place) + 0.5, floor(place) + 1.5) / size.xyxy;
  return mix(mix(HiddenAt(ends.xy), HiddenAt(ends.zy), share.x),
             mix(HiddenAt(ends.xw), HiddenAt(ends.zw), share.x), share.y);
#endif
}

float Grain(vec3 p) {
  p = floor(p * 24);
  return fract(sin(dot(p, vec3(12.9898, 78.233, 37.719))) * 43758.5453);
}

void main() {
  vec4 color = surface;
#if TEXTURE
  color *= texture(picture, textureUv);
#endif
  color = Paint(color, textureUv);
#if HOLES
  // Solid things have holes where their texture is clear.
  if (solid && color.a < 0.5) discard;
  if (traits.y > 0 && Grain(worldPlace) < traits.y) discard;
#endif
  if (solid) color.a = 1;
  if (traits.x < 0) {
    result = vec4((color.rgb + light) * color.a, color.a);
    return;
  }
  vec3 normal = normalize(worldNormal);
  if (!gl_FrontFacing) normal = -normal;
  float facing = dot(normal, toSun);
  float sun = max(facing, 0);
#if SHADOW_SAMPLES
  if (sun > 0 && traits.x > 0) sun *= Sunlight();
#endif
  vec3 ambient = mix(groundColor, skyColor, normal.y * 0.5 + 0.5) * mix(0.8, 1, open);
#if SKY_SAMPLES
  ambient *= 1 - 0.75 * Hidden();
#endif
  vec3 lit = ToLinear(color.rgb) * (sunColor * sun + ambient) + ToLinear(light);
#if SHINE
  vec3 toEye = normalize(eye - worldPlace);
  float shine = max(dot(normal, normalize(toSun + toEye)), 0), rim = 1 - max(dot(normal, toEye), 0);
  shine *= shine * shine;  // to the power of 24, the cheap way
  shine *= shine;
  shine *= shine;
  lit += (sunColor * shine * shine * sun + skyColor * rim * rim * rim) * 0.12;
#endif
  lit = mix(haze.rgb, lit, Fading(distance(eye, worldPlace) * haze.w));
#if GRADING
  lit = max((grading * vec4(lit, 1)).rgb, 0);
#endif
  // Bright colours bend towards white instead of being cut off.
  vec3 over = max(lit - 0.6, 0);
  lit = min(lit, 0.6) + 0.4 * (1 - Fading(over / 0.4));
  result = vec4(FromLinear(lit) * color.a, color.a);
}
)";

// Also needs kShapePlace before it. In a parallel view, where w is 1, anything in front of the
// near plane would be clipped and leave no depth; a z of -1.4 becomes -1 instead, so the shape is
// pressed flat onto that plane and still counts.
const char* const kDepthVertexShader = R"(
uniform mat4 view;
out vec2 textureUv;
void main() {
  vec3 unused;
  gl_Position = view * vec4(InWorld(unused), 1);
  gl_Position.z = max(gl_Position.z, -1);
  textureUv = uv;
}
)";

// Empty because the depth is written without it; there is no colour to give.
const char* const kDepthFragmentShader = R"(#version 330 core
void main() {}
)";

// The limit of 0.5 is the one at which solid shapes get their holes in kShapeFragmentShader.
// Change both together, or light and visible holes no longer match. A discarded pixel writes no
// depth.
const char* const kCutDepthFragmentShader = R"(#version 330 core
uniform sampler2D picture;
in vec2 textureUv;
void main() {
  if (texture(picture, textureUv).a < 0.5) discard;
}
)";

// The place is also handed on before the view is applied, so the clip rectangle is measured in the
// vertices' own units and turns with them.
const char* const kFlatVertexShader = R"(#version 330 core
layout(location = 0) in vec3 place;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
uniform mat4 view;
out vec2 textureUv, canvasPlace;
out vec4 tint;
void main() {
  gl_Position = view * vec4(place, 1);
  canvasPlace = place.xy;
  textureUv = uv;
  tint = color;
}
)";

// LOOK is fixed in each program, so at most one of its branches applies; with any other value the
// tint stays as it is. In look 3 the texture holds distances with the edge at 0.5: there the alpha
// is halved, and fwidth keeps the soft edge about one pixel wide at any scale. For a multiplied
// picture only the tint's alpha is still due: a red of 0.4 at alpha 0.5, under a white tint of
// alpha 0.5, gives 0.2 at alpha 0.25. Multiplying by color.a would darken it twice.
const char* const kFlatFragmentShader = R"(
uniform float covers;  // 0: only brightens
uniform bool multiplied;
uniform vec4 clip;     // lower left and upper right corner
in vec2 textureUv, canvasPlace;
in vec4 tint;
out vec4 result;
void main() {
  if (any(lessThan(canvasPlace, clip.xy)) || any(greaterThan(canvasPlace, clip.zw))) discard;
  vec4 color = tint;
  vec2 out1 = textureUv * 2 - 1;
  float away = length(out1);
  if (LOOK == 1) color *= texture(picture, textureUv);
  if (LOOK == 2) color.a *= texture(picture, textureUv).r;
  if (LOOK == 3) {
    float inside = texture(picture, textureUv).r - 0.5;
    color.a *= clamp(inside / max(fwidth(inside), 1e-4) + 0.5, 0, 1);
  }
  if (LOOK == 4) color.a *= smoothstep(1, 0.35, away);
  if (LOOK == 5) {
    vec2 arm = abs(out1);
    float star = sqrt(arm.x) + sqrt(arm.y);
    color.a *= smoothstep(1, 0.7, star);
    color.rgb = mix(color.rgb, vec3(1), smoothstep(0.6, 0.1, star));
  }
  if (LOOK == 6) color.a *= smoothstep(1, 0.93, away) * smoothstep(0.62, 0.75, away);
  color = Paint(color, textureUv);
  // The pictures that cameras draw have been multiplied already.
  result = vec4(color.rgb * (multiplied ? tint.a : color.a), color.a * covers);
}
)";

// Three vertices without a buffer, at (-1, -1), (3, -1) and (-1, 3), make one triangle that covers
// the frame. With z equal to w it lies at the far end of the depth range, so a depth test against
// a cleared buffer must let equal depths pass. The lengths of right and up set how wide the view
// opens.
const char* const kSkyVertexShader = R"(#version 330 core
uniform vec3 right, up, forward;
out vec3 way;
void main() {
  vec2 corner = vec2(gl_VertexID == 1 ? 3 : -1, gl_VertexID == 2 ? 3 : -1);
  way = forward + right * corner.x + up * corner.y;
  gl_Position = vec4(corner, 1, 1);
}
)";

const char* const kSkyFragmentShader = R"(#version 330 core
uniform vec3 zenith, horizon;
in vec3 way;
out vec4 result;
void main() {
  // Below the horizon it stays pale for a while, since that may be seen beyond the end of the ground.
  float height = normalize(way).y;
  height = max(height, -height - 0.2);
  height = max(height, 0);
  // Noise of less than a step hides the steps.
  float noise = fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.0058)))) / 255;
  result = vec4(mix(horizon, zenith, 1 - exp(-height * 2.5)) + noise, 1);
}
)";

// One triangle made from the vertex numbers alone. Its texture coordinates run from 0 to 2, of
// which the frame shows 0 to 1, so each pixel of the frame meets its own place in the texture.
const char* const kWholeFrameVertexShader = R"(#version 330 core
out vec2 textureUv;
void main() {
  textureUv = vec2(gl_VertexID == 1 ? 2 : 0, gl_VertexID == 2 ? 2 : 0);
  gl_Position = vec4(textureUv * 2 - 1, 0, 1);
}
)";

// Packs the heights at four diagonal neighbours into one texel, so that HiddenAt in
// kShapeFragmentShader gets all four with a single read. The distance is in texture coordinates,
// not in texels.
const char* const kSurroundingsFragmentShader = R"(#version 330 core
uniform sampler2D heights;
uniform float away;
in vec2 textureUv;
out vec4 result;
float Height(float x, float y) { return texture(heights, textureUv + vec2(x, y) * away).r; }
void main() { result = vec4(Height(1, 1), Height(1, -1), Height(-1, 1), Height(-1, -1)); }
)";

// Averages four diagonal neighbours, which also blurs. The strongest channel decides what passes,
// so a pure blue can glow as well as white: with a threshold of 0.8, a channel of 0.9 lets half
// the colour through. A threshold of 0 returns early, as the formula would otherwise still dim
// dark colours. The alpha of 0 lets the result be added without covering anything when colours
// count as multiplied.
const char* const kBloomFragmentShader = R"(#version 330 core
uniform sampler2D picture;
uniform float threshold, gain;  // a threshold of 0 lets all through
in vec2 textureUv;
out vec4 result;
vec3 Bright(vec2 texels) {
  vec3 color = texture(picture, textureUv + texels / vec2(textureSize(picture, 0))).rgb;
  if (threshold <= 0) return color;
  return color * clamp((max(color.r, max(color.g, color.b)) - threshold) / max(1 - threshold, 1e-3), 0, 1);
}
void main() {
  vec3 sum = Bright(vec2(-1, -1)) + Bright(vec2(1, -1)) + Bright(vec2(-1, 1)) + Bright(vec2(1, 1));
  result = vec4(sum / 4 * gain, 0);
}
)";

}  // namespace engine
