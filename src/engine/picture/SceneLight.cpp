/*
 * Turns the camera's settings, the sun, the effects and the quality settings into numbers for the
 * shaders, and holds the depth maps drawn from a light. SceneLight::For gathers the values for one
 * camera; Set then hands them to the program in use and binds the two maps. A map that wasn't
 * drawn counts for nothing, because its strength or depth is passed as 0.
 */
#include "engine/picture/SceneLight.h"

#include <epoxy/gl.h>

#include "engine/picture/Camera.h"
#include "engine/picture/PostProcessing.h"
#include "engine/picture/Program.h"
#include "engine/picture/QualitySettings.h"
#include "engine/picture/SkyMap.h"
#include "engine/picture/Sun.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

// Approximates the step from sRGB to linear by a polynomial: 0.5 becomes about 0.215, while 0 and
// 1 stay.
float ToLinear(float c) { return c * (c * (c * 0.305306011f + 0.682171111f) + 0.012522878f); }
Vec3 ToLinear(Color c, float strength = 1) {
  return Vec3{ToLinear(c.r), ToLinear(c.g), ToLinear(c.b)} * strength;
}

// Exposure, contrast, tint and the like as one map from colour to colour.
std::optional<Matrix> GradingFor(const PostProcessing* effects) {
  const bool isBalanced = effects && effects->whiteBalance && effects->whiteBalance->active;
  const bool isAdjusted = effects && effects->colorAdjustments && effects->colorAdjustments->active;
  if (!isBalanced && !isAdjusted) return {};
  // Each step is multiplied on from the left, so it works on the result of the steps before it.
  Matrix grading = Matrix::From({});
  const auto scale = [](Vec3 by, Vec3 add = {}) {
    return Matrix::From({{by.x, 0, 0}, {0, by.y, 0}, {0, 0, by.z}, add});
  };
  if (isBalanced) {
    const float warm = effects->whiteBalance->temperature / 100, pink = effects->whiteBalance->tint / 100;
    grading = scale({1 + warm * 0.3f, 1 - pink * 0.2f, 1 - warm * 0.3f}) * grading;
  }
  if (!isAdjusted) return grading;
  const ColorAdjustments& wish = *effects->colorAdjustments;
  grading = scale(ToLinear(wish.colorFilter, std::exp2(wish.postExposure))) * grading;
  // The shift keeps middle gray in place: a contrast of 50 gives 1.5 and -0.09, and 0.18 * 1.5 -
  // 0.09 is 0.18 again.
  const float contrast = 1 + wish.contrast / 100, middle = 0.18f * (1 - contrast);
  grading = scale(Vec3::One() * contrast, Vec3::One() * middle) * grading;
  // Turning about the line where red, green and blue are equal leaves grays as they are.
  const Quat turn = Quat::AngleAxis(wish.hueShift, Vec3::One());
  grading = Matrix::From({turn.Right(), turn.Up(), turn.Forward(), {}}) * grading;
  const float colorful = 1 + wish.saturation / 100, gray = 1 - colorful;
  // The weights add up to 1, so grays keep their brightness. At a saturation of -100 each channel
  // becomes the same weighted sum.
  const Vec3 r = Vec3::One() * (0.21f * gray), g = Vec3::One() * (0.72f * gray),
             b = Vec3::One() * (0.07f * gray);
  return Matrix::From({r + Vec3{colorful, 0, 0}, g + Vec3{0, colorful, 0}, b + Vec3{0, 0, colorful}, {}}) *
         grading;
}

const Sun& TheSun(Quat& rotation) {
  // Lights the scene when there is no enabled sun, from the direction below.
  static const Sun noon;
  rotation = Quat::Euler(46, -30, 0);
  const Sun* sun = FindComponent<Sun>();
  if (!sun || !sun->IsEnabled()) return noon;
  rotation = sun->GetTransform().Rotation();
  return *sun;
}

}  // namespace

Color HorizonOf(Color sky) { return Lerp(sky, {0.94f, 0.98f, 1, 1}, 0.75f); }

SceneLight SceneLight::For(const Camera& camera) {
  SceneLight light;
  const Sun& sun = TheSun(light.sunRotation);
  const PostProcessing* effects = PostProcessing::For(camera);
  light.sunColor = ToLinear(sun.color, sun.intensity);
  light.sky = ToLinear(sun.sky, sun.ambient);
  light.ground = ToLinear(sun.ground, sun.ambient);
  // Otherwise it stays 0, and ScenePainter draws no shadow map.
  if (camera.shadows && QualitySettings::Get().shadows) light.shadowStrength = sun.shadowStrength;
  light.reach = sun.shadowDistance;
  // Corners darken unless the effects hold an ambient occlusion that is switched off; having none
  // leaves them on.
  light.cornersDarken = camera.shadows &&
                        QualitySettings::Get().shaderDetail >= QualitySettings::kFullDetail &&
                        (!effects || !effects->ambientOcclusion || effects->ambientOcclusion->active);
  const Vec3 horizon = ToLinear(HorizonOf(camera.background));
  // To an orthographic camera nothing is far away.
  light.haze = {horizon.x, horizon.y, horizon.z, camera.orthographic ? 0 : sun.haze / 1000};
  light.grading = GradingFor(effects);
  return light;
}

void SceneLight::Set(Program& program, Vec3 eye, const DepthMap& sunMap, const SkyMap& skyMap) const {
  program.Set("eye", eye);
  program.Set("toSun", sunRotation * -Vec3::Forward());
  program.Set("sunColor", sunColor);
  program.Set("skyColor", sky);
  program.Set("groundColor", ground);
  program.Set("haze", haze);
  if (grading) program.Set("grading", *grading);

  program.Set("toShadow", sunMap.toMap);
  program.Set("shadowStrength", sunMap.isDrawn ? shadowStrength : 0);
  program.Set("shadowTexel", 1 / static_cast<float>(sunMap.resolution));
  program.Set("shadowOffset", sunMap.texel);
  program.Set("toSky", skyMap.toMap);
  program.Set("skyReach", SkyMap::kReach);
  program.Set("skyDepth", skyMap.isDrawn ? skyMap.depth : 0);
  // The maps take units 1 and 2; unit 0 stays free for the picture and is active again at the end.
  int unit = 0;
  for (const auto& [name, texture] :
       {std::pair{"shadows", sunMap.texture}, std::pair{"surroundings", skyMap.surroundings}}) {
    program.Set(name, ++unit);
    glActiveTexture(GLenum(GL_TEXTURE0 + unit));
    glBindTexture(GL_TEXTURE_2D, texture);
  }
  program.Set("picture", 0);
  glActiveTexture(GL_TEXTURE0);
}

DepthMap::DepthMap(bool compares) {
  glGenTextures(1, &texture);
  glBindTexture(GL_TEXTURE_2D, texture);
  // One pixel, as resolution says at first, so that the first Resize to another size makes room.
  glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH_COMPONENT24, 1, 1, 0, GL_DEPTH_COMPONENT, GL_FLOAT, nullptr);
  SetOpenEdges();
  if (compares) glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
  glGenFramebuffers(1, &frame);
  glBindFramebuffer(GL_FRAMEBUFFER, frame);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture, 0);
  // There is no colour to write or read.
  glDrawBuffer(GL_NONE);
  glReadBuffer(GL_NONE);
}

void DepthMap::SetOpenEdges() {
  // 1 is the greatest depth, so nothing outside the map comes between a place and the light.
  const float farthest[] = {1, 1, 1, 1};
  glTexParameterfv(GL_TEXTURE_2D, GL_TEXTURE_BORDER_COLOR, farthest);
  for (const GLenum edge : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
    glTexParameteri(GL_TEXTURE_2D, edge, GL_CLAMP_TO_BORDER);
  for (const GLenum size : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
    glTexParameteri(GL_TEXTURE_2D, size, GL_LINEAR);
}

void DepthMap::Resize(int newResolution) {
  // An unchanged size keeps the texture; otherwise its old depths are lost.
  if (std::exchange(resolution, newResolution) == newResolution) return;
  glBindTexture(GL_TEXTURE_2D, texture);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH_COMPONENT24, resolution, resolution, 0, GL_DEPTH_COMPONENT,
               GL_FLOAT, nullptr);
}

DepthMap::~DepthMap() {
  glDeleteFramebuffers(1, &frame);
  glDeleteTextures(1, &texture);
}

}  // namespace engine
