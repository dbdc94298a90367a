// The bar of the rounds. Below it lies the panel of the chosen start tile, or that of the round's buffs.
#pragma once

#include "core/MathExt.h"
#include "ui/UIView.h"
#include "ui/binding/ViewModelBase.h"

namespace game::prototype {

class RoundDataVM : public ViewModelBase {
 public:
  TBindableValue<int> TotalRounds, CurrentRound{1};

  RoundDataVM() { Watch(CurrentRound); }
  void UpdateProperties() override;
  void OnValueChanged() override;

 private:
  int m_readRound = 1;  // only another one is the designer's wish
};

class StartPointVM : public ViewModelBase {
 public:
  TBindableValue<Int2> CurrentStartPointIndex{Vector2IntExt::Null};
  void UpdateProperties() override;
};

class EnemyToolUI : public UIView<> {
 public:
  void InitOnce() override;
  void Refresh() override;

 private:
  Int2 StartPoint() const { return m_startPoint->CurrentStartPointIndex.Value(); }

  Widget<RoundDataVM> m_rounds{this, ""};
  Widget<StartPointVM> m_startPoint{this, ""};
  Widget<Slider> m_slider{this, "TopLeft/Slider"};
  Widget<Text> m_round{this, "TopLeft/Text-CurrentRound"};
  Widget<Button> m_test{this, "TopLeft/Button-Test"}, m_remove{this, "TopLeft/Buttons/Button-Remove"},
      m_insertBefore{this, "TopLeft/Buttons/Button-InsertBefore"},
      m_insertAfter{this, "TopLeft/Buttons/Button-InsertAfter"},
      m_add{this, "Tips/EditorButton-AddEnemyGenInfo"};
  Widget<SceneObject> m_chooseTip{this, "Tips/ChooseStart"};
  Widget<Toggle> m_genEnemy{this, "ToolGroup/Toggle-GenEnemy"},
      m_roundBuff{this, "ToolGroup/Toggle-RoundBuff"};
  OpenedView m_genPanel;
};

}  // namespace game::prototype
