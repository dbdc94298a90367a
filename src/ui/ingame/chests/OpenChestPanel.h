#pragma once

#include "ui/ingame/chests/ChestView.h"

namespace game {

struct OpenChestParams {
  std::vector<ChestRewardsConfig> rewards;
  Action doneShowCallBack;  // a tap after all has been shown
  Action showEndCallBack;   // all is shown
  ChestType chestType = ChestType::LevelNormal;
  bool isEndClickDelay = false;
  int mIndex = 1;  // this chest, of so many
  int chestCount = 1;
  bool isSkip = false;  // shows all at once
  Action skipCallBack;
};

// Chests of the shop and of rewards, one after the other. ChestManager opens it.
class OpenChestPanel : public UIView<OpenChestParams, ChestView> {
 public:
  float endShowingTime = 0.6f;
  FIELDS_EXTENDING(OpenChestPanel, IUIView, endShowingTime)

  void Init() override;
  void Cancel() override { OnClickMask(); }

 private:
  void OnClickMask() override;
  void ShowEndPanel() override;
  void OnClickSkip();

  Widget<SceneObject> m_skip{this, "Skip"};
  Widget<Button> m_skipButton{this, "Skip/Button", {this, &OpenChestPanel::OnClickSkip}};
  Widget<Text> chestIndex{this, "Bg/ChestIndex"}, TotalCount{this, "Bg/ChestIndex/ChestCount"};
};

}  // namespace game
