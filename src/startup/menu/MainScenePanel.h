#pragma once

#include "fx/tweens/Tween.h"
#include "ui/UIView.h"
#include "ui/binding/BindableProperty.h"

namespace game {

class MainSceneController;

struct MainScenePanelParams {
  Ref<MainSceneController> controller;
};

// The title: a prompt that pulses, and the way into the game.
class MainScenePanel : public UIView<MainScenePanelParams> {
 public:
  void InitOnce() override;
  void Init() override;
  void Refresh() override;
  void Clear() override;
  void Cancel() override;

 private:
  void Start();
  void OpenSettings();
  void InitTestServer();

  Widget<WidgetGroup> m_canvasGroup{this, ""};
  Widget<SceneObject> m_prompt{this, "Bg"};
  Widget<Text> m_startText{this, "Bg/Text"};
  Widget<Button> m_start{this, "StartButton", {this, &MainScenePanel::Start}},
      m_settings{this, "SettingButton", {this, &MainScenePanel::OpenSettings}};
  Widget<Toggle> m_test{this, "TestToggle"};
  TBindableValue<bool> m_isReadyStart;
  Tween m_pulse;
};

// Shown while the player is being logged in.
class LoginingView : public UIView<> {};

}  // namespace game
