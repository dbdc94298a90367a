/*
 * Keeps the bindable settings and their stored attributes in step, in both directions. VisitAll
 * holds the one list of pairs: OnCreate walks it to write changes to GlobalInfos, and
 * UpdateProperties walks it to read them back. The volumes also have handlers that pass them on to
 * the AudioManager.
 */
#include "ui/SettingInfoVM.h"

#include "core/GlobalInfos.h"
#include "fx/sound/AudioManager.h"

namespace game {

REGISTER_CLASS(SettingInfoVM)

template <class Visit>
void SettingInfoVM::VisitAll(const Visit& visit) {
  using namespace GameDataAttribute;
  // A setting left out of this list is neither stored when it changes nor read back.
  visit(LanguageIndex, Setting_Language);
  visit(MasterVolume, Setting_MasterVolume);
  visit(BgmVolume, Setting_BGMVolume);
  visit(GameEffectVolume, Setting_GameEffectVolume);
  visit(UIEffectVolume, Setting_UIEffectVolume);
  visit(FrameLock, Setting_FrameLock);
  visit(EnemyEffect, Setting_EnemyEffect);
  visit(TrapEffect, Setting_TrapEffect);
  visit(GraphicsQuality, Setting_GraphicsQuality);
  visit(RenderQuality, Setting_RenderQuality);
  visit(ShadowQuality, Setting_ShadowQuality);
  visit(ControllerSensitivity, Setting_ControllerSensitivity);
  visit(OpenTrapSelectHelperView, Setting_OpenTrapSelectHelperView);
  visit(AutoAdjustCameraOpen, Setting_AutoAdjustCameraOpen);
  visit(Vibration, Setting_Vibration);
}

void SettingInfoVM::OnCreate() {
  VisitAll([this]<class T>(TBindableValue<T>& property, Attribute<T> attribute) {
    // The attribute is captured by value, as the handler outlives this visit.
    property.OnValueChanged(this, [attribute](const T&, const T& now) { GlobalInfos::Set(attribute, now); });
  });
  // A second handler beside the storing one, so a volume is both kept and heard.
  const auto control = [this](TBindableValue<float>& volume, void (AudioManager::*set)(float)) {
    volume.OnValueChanged(this, [set](float, float now) { (AudioManager::Instance().*set)(now); });
  };
  control(MasterVolume, &AudioManager::SetGlobalVolume);
  control(BgmVolume, &AudioManager::SetBgmVolume);
  control(GameEffectVolume, &AudioManager::SetSfxVolume);
  control(UIEffectVolume, &AudioManager::SetUIVolume);
}

void SettingInfoVM::UpdateProperties() {
  VisitAll([]<class T>(TBindableValue<T>& property, Attribute<T> attribute) {
    property = GlobalInfos::Get(attribute);
  });
}

void SettingInfoVM::ResetSetting() {
  // This changes only the stored values; the properties would go on showing the old ones without
  // the update that follows.
  GlobalInfos::Reset(GameDataAttribute::SettingData);
  UpdateProperties();
}

}  // namespace game
