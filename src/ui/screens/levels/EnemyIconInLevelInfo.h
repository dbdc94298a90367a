#pragma once

#include "ui/UIView.h"
#include "ui/ingame/hud/EnemyIconVM.h"

namespace game {

struct EnemyIconInLevelInfoParams {
  int enemyID = 0;
};

// A thief who comes in a level. Holding it tells his name.
class EnemyIconInLevelInfo : public UIView<EnemyIconInLevelInfoParams> {
 public:
  void InitOnce() override;
  void Init() override { enemyIconVM->UpdateIcon(UIParameters().enemyID); }

 private:
  void TellName();

  Widget<EnemyIconVM> enemyIconVM{this, ""};
  Widget<Image> m_image{this, "Image"};
};

}  // namespace game
