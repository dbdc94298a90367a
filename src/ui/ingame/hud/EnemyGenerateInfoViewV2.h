// For a few seconds, the warnings of what the next wave brings: bosses, elites, fliers, runners.
#pragma once

#include "ui/ChildViews.h"
#include "ui/UIView.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

class EnemyGenerateInfoV2VM : public ViewModelBase {
 public:
  Event<const std::vector<int>&> OnGenerateInfoChanged;
  // Tells the enemies of the round, its boss too.
  void UpdateRoundEnemy();
};

class EnemyGenerateInfoViewV2 : public UIView<> {
 public:
  float destroyTime = 5;
  FIELDS_EXTENDING(EnemyGenerateInfoViewV2, IUIView, destroyTime)

  void InitOnce() override;
  void Init() override;
  void Refresh() override;

 private:
  void onGenerateInfoChanged(const std::vector<int>& enemyIDs);

  Widget<EnemyGenerateInfoV2VM> m_vm{this, ""};
  PoppingPart m_followRoot{this, "Root", 0.15f, 0.15f, TweenMode::Parabola, TweenMode::Parabola};
  Widget<Transform> m_containerRoot{this, "Root/Container"};
  ChildViews<> m_viewList{this};
  float timer = 0;
};

}  // namespace game
