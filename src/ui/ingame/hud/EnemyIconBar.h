// An icon for each kind of thief that is on the map.
#pragma once

#include <map>

#include "ui/UIView.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

class EnemyCountVM : public ViewModelBase {
 public:
  ArrayBindableObject<int> EnemyIDs, EnemyCounts;  // in the same order

  void UpdateProperties() override;
};

class EnemyIconBar : public UIView<> {
 public:
  void InitOnce() override;
  void Init() override { UpdateEnemyIcons(); }
  void Clear() override;

 private:
  void UpdateEnemyIcons();

  Widget<EnemyCountVM> enemyCountVM{this, ""};
  std::map<int, OpenedView> enemyIcons;
};

}  // namespace game
