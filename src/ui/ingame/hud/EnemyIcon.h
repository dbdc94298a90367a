// A kind of thief with how many of them there are; a boss has a badge in place of the number.
#pragma once

#include "ui/UIView.h"
#include "ui/ingame/hud/EnemyIconVM.h"

namespace game {

struct EnemyIconParams {
  int enemyID = 0;
  bool isPureIcon = false;  // without the number
};

class EnemyIcon : public UIView<EnemyIconParams> {
 public:
  void UpdateValue(int value) { enemyIconVM->Count = value; }
  void ShowTips();
  void CloseTips();

  void InitOnce() override;
  void Init() override;
  void Clear() override { CloseTips(); }

 private:
  Widget<EnemyIconVM> enemyIconVM{this, ""};
  Widget<Image> m_image{this, "Image"};
  Widget<Text> m_count{this, "Image-Num/Text (TMP)"};
  Widget<SceneObject> numIcon{this, "Image-Num"}, brandIcon{this, "Image-Brand"};
  OpenedView tipsView;
};

}  // namespace game
