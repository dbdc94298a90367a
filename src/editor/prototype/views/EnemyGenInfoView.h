// What leaves the chosen start tile in the current round: a catalogue of enemies, the queue as a row of
// cards, the goal, and the seconds between two.
#pragma once

#include <optional>

#include "editor/prototype/model/Rounds.h"
#include "editor/prototype/views/EnemyToolUI.h"
#include "ui/ChildViews.h"

namespace game::prototype {

class EnemyGenInfoVM : public ViewModelBase {
 public:
  TBindableValue<std::string> TargetIndexStr;
  // Copied only when the round or the start tile changes. The panel's cards keep up with its own changes.
  TBindableValue<std::optional<std::vector<EnemyCount>>> EnemyGenQueue;
  TBindableValue<float> GenSpeed;

  EnemyGenInfoVM() { Watch(GenSpeed); }
  void UpdateStartPoint(Int2 cell) { startPointIndex = cell; }
  void UpdateProperties() override;
  void OnValueChanged() override;
  // So that it reads all anew.
  void Forget();

 private:
  Int2 startPointIndex = Vector2IntExt::Null;
  std::shared_ptr<Rounds::EnemyGenInfo> info;
};

class EnemyGenInfoView : public UIView<> {
 public:
  void InitOnce() override;
  void InitOnceLate() override;
  void Refresh() override;
  void Clear() override { enemyGenInfoVM->Forget(); }

 private:
  Int2 StartPoint() const { return startPointVM->CurrentStartPointIndex.Value(); }
  Toggle& TabOf(int enemyType) const;
  void SwitchCards(int enemyType);
  void ShowQueue();
  void AddQueueCard(EnemyCount entry);

  Widget<StartPointVM> startPointVM{this, ""};
  Widget<EnemyGenInfoVM> enemyGenInfoVM{this, ""};
  Widget<Transform> totalCardsContent{this, "EnemyCardsList/Viewport/Content"},
      genQueueContent{this, "EnemyGenInfo/Viewport/Content"};
  Widget<Text> m_start{this, "EnemyGenInfo/Bottom/Text-StartPoint"},
      m_end{this, "EnemyGenInfo/Bottom/Text-EndPoint"};
  Widget<InputField> m_speed{this, "EnemyGenInfo/Bottom/InputField"};
  Widget<Button> m_remove{this, "EnemyGenInfo/Bottom/Button-Remove"},
      m_clear{this, "EnemyGenInfo/Bottom/Button-Clear"},
      m_setTarget{this, "EnemyGenInfo/Bottom/Button-SetTarget"};
  ChildViews<> enemyCards, enemyGenQueueCards;
};

}  // namespace game::prototype
