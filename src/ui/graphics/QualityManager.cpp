/*
 * Carries the picture settings from the view model to the engine. Init hooks one handler to each
 * of the four settings and then runs each once by hand, so that the engine matches from the start.
 * The handler of the graphics quality also passes the level on to the listeners from
 * BindGraphicsQuality. Presets go the other way: a row of QualityBundle is written into
 * GlobalInfos as four settings at once.
 */
#include "ui/graphics/QualityManager.h"

#include <array>

#include "core/GlobalInfos.h"
#include "engine/picture/QualitySettings.h"
#include "engine/picture/Screen.h"
#include "engine/scene/Time.h"
#include "ui/SettingInfoVM.h"
#include "ui/binding/ViewModelManager.h"

namespace game {

namespace {

// Each row holds graphics, shadow, frameLock and render, in this order, and its index is the
// preset's level. A search by graphics 3 finds row 3, as the first of the two that have it.
constexpr std::array<PictureSettings, 5> QualityBundle{
    {{0, 0, 0, 1}, {1, 0, 0, 1}, {2, 1, 0, 1}, {3, 2, 0, 2}, {3, 2, 0, 2}}};

SettingInfoVM& Settings() { return ViewModelManager::GetViewModel<SettingInfoVM>(); }

}  // namespace

PictureSettings PictureSettings::Current() {
  using namespace GameDataAttribute;
  return {GlobalInfos::Get(Setting_GraphicsQuality), GlobalInfos::Get(Setting_ShadowQuality),
          GlobalInfos::Get(Setting_FrameLock), GlobalInfos::Get(Setting_RenderQuality)};
}

void PictureSettings::Apply() const {
  using namespace GameDataAttribute;
  GlobalInfos::Set(Setting_GraphicsQuality, graphics);
  GlobalInfos::Set(Setting_ShadowQuality, shadow);
  GlobalInfos::Set(Setting_FrameLock, frameLock);
  GlobalInfos::Set(Setting_RenderQuality, render);
}

void QualityManager::Init() {
  SettingInfoVM& settings = Settings();
  settings.FrameLock.OnValueChanged(this, &QualityManager::OnChangeFrameLock);
  settings.GraphicsQuality.OnValueChanged(this, &QualityManager::OnGraphicsQualityChanged);
  settings.RenderQuality.OnValueChanged(this, &QualityManager::OnRenderQualityChanged);
  settings.ShadowQuality.OnValueChanged(this, &QualityManager::OnShadowQualityChanged);
  // The handlers ignore the old value, so 0 will do for it.
  OnChangeFrameLock(0, settings.FrameLock.Value());
  OnGraphicsQualityChanged(0, settings.GraphicsQuality.Value());
  OnRenderQualityChanged(0, settings.RenderQuality.Value());
  OnShadowQualityChanged(0, settings.ShadowQuality.Value());
}

void QualityManager::OnChangeFrameLock(int, int now) {
  // Any value but 1 and 2 gets the lowest rate.
  Time::SetTargetFrameRate(now == 2 ? 60 : now == 1 ? 40 : 30);
}

void QualityManager::OnGraphicsQualityChanged(int, int now) {
  QualitySettings& quality = QualitySettings::Get();
  // Levels 0 and 1 are the same to the engine here. Listeners get the exact level and can tell
  // them apart, as PostProcessController does with its bloom.
  const bool isPlain = now == 0 || now == 1;
  quality.textureLimit = isPlain ? 2 : now == 2 ? 1 : 0;
  quality.anisotropicTextures = !isPlain;
  quality.shadows = !isPlain;
  quality.shaderDetail = isPlain ? 100 : now == 3 ? 300 : 200;
  // Sent last, so that listeners find the engine's settings already changed.
  m_graphyicsQualityEvent(now);
}

void QualityManager::OnRenderQualityChanged(int, int now) {
  const float scale = now == 0 ? 0.5f : now == 1 ? 0.75f : 1;
  const Int2 size = Screen::Size();
  // Fractions are cut off. At setting 1, a size of 1366 by 768 becomes 1024 by 576, from 1024.5 by
  // 576.
  Screen::SetResolution({static_cast<int>(static_cast<float>(size.x) * scale),
                         static_cast<int>(static_cast<float>(size.y) * scale)});
}

void QualityManager::OnShadowQualityChanged(int, int now) {
  QualitySettings::Get().shadowResolution = now == 0 ? 256 : now == 2 ? 2048 : 1024;
}

void QualityManager::BindGraphicsQuality(const Delegate<void(int)>& listener) {
  if (!listener) return;
  // The level comes from the view model and not from the last event, so a listener may bind before
  // any change has been sent. An empty listener is dropped above, before it could be called.
  listener(Settings().GraphicsQuality.Value());
  m_graphyicsQualityEvent.Add(listener);
}

void QualityManager::SetDefaultQualityBundle(int level, int averageFrame) {
  DefaultQuality = level;
  TestAverageFrame = averageFrame;
  SetQualityByBundleLevel(level);
}

int QualityManager::PresetLike(const PictureSettings& settings) {
  // Only the graphics level is compared; the other three settings may differ from the preset's. If
  // no row has that level, the answer is 0.
  const auto like = std::ranges::find(QualityBundle, settings.graphics, &PictureSettings::graphics);
  return like == QualityBundle.end() ? 0 : static_cast<int>(like - QualityBundle.begin());
}

void QualityManager::SetQualityByBundleLevel(int qualityBundleLevel) {
  // at() throws for levels outside 0 to 4. A negative one is caught too, as the cast makes it
  // huge.
  QualityBundle.at(static_cast<size_t>(qualityBundleLevel)).Apply();
}

}  // namespace game
