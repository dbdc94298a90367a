// The button that calls the next wave while the level waits for it.
#pragma once

#include "ui/UIView.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

// The state of the level as the button needs it. NextWave listens to or binds these values and
// doesn't write them, except to reset the wait in Init.
class NextWaveVM : public ViewModelBase {
 public:
  TBindableValue<float> Progress;
  TBindableValue<int> Reward;  // for calling it now
  // The first is false once the level is over or won; the last is false while a tutorial dialog or
  // the click mask is seen.
  TBindableValue<bool> IsInGenerateInterval, IsNoEnemyInScene, IsNoTutorial;

  void UpdateProperties() override;
};

class NextWave : public UIView<> {
 public:
  void InitOnce() override;
  void Init() override;
  void Clear() override;

 private:
  void BtnActive(bool before, bool isWaiting);
  void ShowReward(int before, int coins);
  // Runs when the button appears and when the language changes.
  void ShowLabel();

  Widget<NextWaveVM> nextWaveVM{this, ""};
  Widget<Transform> m_root{this, "Root"}, m_generateInfoContent{this, "Root/EnemyBG"};
  Widget<Button> m_btn{this, "Root/NextWaveBtn"};
  Widget<Image> m_progress{this, "Root/NextWaveBtn/Progress"};
  Widget<Text> m_backText{this, "Root/NextWaveBtn/Text (TMP)"};
  Widget<Text> m_foreText{this, "Root/NextWaveBtn/Progress/ForeText"};
  Widget<SceneObject> m_hand{this, "Root/NextWaveBtn/Finger"}, m_reward{this, "Root/NextWaveBtn/Reward"};
  Widget<Text> m_rewardText{this, "Root/NextWaveBtn/Reward/Text (TMP)-Price"};
  // Opened with the button; it may close itself before the wait ends.
  OpenedView m_enemyInfo;
};

}  // namespace game
