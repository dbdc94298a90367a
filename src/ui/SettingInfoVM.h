// The player's settings, for screens to show and change and for others to follow:
//
//   auto& settings = ViewModelManager::GetViewModel<SettingInfoVM>();
//   TwoWayBinding(m_musicSlider, settings.BgmVolume);
//   settings.GraphicsQuality.OnValueChanged(this, &QualityManager::UpdateQuality);
//
// Start-up registers it with ViewModelManager.
#pragma once

#include "ui/binding/ViewModelBase.h"

namespace game {

class SettingInfoVM : public ViewModelBase {
 public:
  TBindableValue<int> LanguageIndex;  // a Language
  TBindableValue<float> MasterVolume, BgmVolume, GameEffectVolume, UIEffectVolume;
  TBindableValue<int> FrameLock;
  TBindableValue<bool> EnemyEffect, TrapEffect;
  TBindableValue<int> GraphicsQuality, RenderQuality, ShadowQuality;
  TBindableValue<int> ControllerSensitivity;
  TBindableValue<bool> OpenTrapSelectHelperView, AutoAdjustCameraOpen, Vibration;

  void ResetSetting();

  void OnCreate() override;
  // Takes over what has been loaded or written elsewhere.
  void UpdateProperties() override;

 private:
  // Each with the attribute that keeps it.
  template <class Visit>
  void VisitAll(const Visit& visit);
};

}  // namespace game
