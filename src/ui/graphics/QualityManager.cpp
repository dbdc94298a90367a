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

struct Bundle {
  int graphics, shadow, frameLock, render;
};
constexpr std::array<Bundle, 5> QualityBundle{
    {{0, 0, 0, 1}, {1, 0, 0, 1}, {2, 1, 0, 1}, {3, 2, 0, 2}, {3, 2, 0, 2}}};

SettingInfoVM& Settings() { return ViewModelManager::GetViewModel<SettingInfoVM>(); }

}  // namespace

void QualityManager::Init() {
  SettingInfoVM& settings = Settings();
  settings.FrameLock.OnValueChanged(this, &QualityManager::OnChangeFrameLock);
  settings.GraphicsQuality.OnValueChanged(this, &QualityManager::OnGraphicsQualityChanged);
  settings.RenderQuality.OnValueChanged(this, &QualityManager::OnRenderQualityChanged);
  settings.ShadowQuality.OnValueChanged(this, &QualityManager::OnShadowQualityChanged);
  OnChangeFrameLock(0, settings.FrameLock.Value());
  OnGraphicsQualityChanged(0, settings.GraphicsQuality.Value());
  OnRenderQualityChanged(0, settings.RenderQuality.Value());
  OnShadowQualityChanged(0, settings.ShadowQuality.Value());
}

void QualityManager::OnChangeFrameLock(int, int now) {
  Time::SetTargetFrameRate(now == 2 ? 60 : now == 1 ? 40 : 30);
}

void QualityManager::OnGraphicsQualityChanged(int, int now) {
  QualitySettings& quality = QualitySettings::Get();
  const bool isPlain = now == 0 || now == 1;
  quality.textureLimit = isPlain ? 2 : now == 2 ? 1 : 0;
  quality.anisotropicTextures = !isPlain;
  quality.shadows = !isPlain;
  quality.shaderDetail = isPlain ? 100 : now == 3 ? 300 : 200;
  m_graphyicsQualityEvent(now);
}

void QualityManager::OnRenderQualityChanged(int, int now) {
  const float scale = now == 0 ? 0.5f : now == 1 ? 0.75f : 1;
  const Int2 size = Screen::Size();
  Screen::SetResolution({static_cast<int>(static_cast<float>(size.x) * scale),
                         static_cast<int>(static_cast<float>(size.y) * scale)});
}

void QualityManager::OnShadowQualityChanged(int, int now) {
  QualitySettings::Get().shadowResolution = now == 0 ? 256 : now == 2 ? 2048 : 1024;
}

void QualityManager::BindGraphicsQuality(const Delegate<void(int)>& listener) {
  if (!listener) return;
  listener(Settings().GraphicsQuality.Value());
  m_graphyicsQualityEvent.Add(listener);
}

void QualityManager::SetDefaultQualityBundle(int level, int averageFrame) {
  DefaultQuality = level;
  TestAverageFrame = averageFrame;
  SetQualityByBundleLevel(level);
}

void QualityManager::SetQualityByBundleLevel(int qualityBundleLevel) {
  using namespace GameDataAttribute;
  const Bundle& bundle = QualityBundle.at(static_cast<size_t>(qualityBundleLevel));
  GlobalInfos::Set(Setting_GraphicsQuality, bundle.graphics);
  GlobalInfos::Set(Setting_ShadowQuality, bundle.shadow);
  GlobalInfos::Set(Setting_FrameLock, bundle.frameLock);
  GlobalInfos::Set(Setting_RenderQuality, bundle.render);
}

}  // namespace game
