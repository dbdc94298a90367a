/*
 * Edits what one start tile sends out in the current round. Refresh hands the chosen tile to the
 * view model, whose update fetches the shared info and fills the bound properties; a typed speed
 * is written straight into that info. The row of cards is rebuilt when another info arrives.
 * Changes made in the panel send an event and alter the row by hand, so cards and queue must stay
 * in the same order.
 */
#include "editor/prototype/views/EnemyGenInfoView.h"

#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "core/UIViewName.h"
#include "editor/prototype/tools/ATool.h"
#include "editor/prototype/views/EditorCards.h"
#include "ui/binding/Bindings.h"

namespace game::prototype {

REGISTER_CLASS(EnemyGenInfoVM)
REGISTER_CLASS(EnemyGenInfoView)

namespace {

// By one place, when the card has passed its neighbour.
void MovePlaceholder(EnemyCard& card, Transform& placeholder) {
  // Position, not LocalPosition, since the dragged card hangs under another parent than the
  // placeholder.
  const float x = card.GetTransform().Position().x;
  const bool isRight = x > placeholder.Position().x;
  // Left of place 0 the unsigned index wraps round to a huge one. This, like the place past the
  // end, relies on Child answering null.
  const size_t next = isRight ? placeholder.SiblingIndex() + 1 : placeholder.SiblingIndex() - 1;
  const Transform* neighbour = placeholder.Parent()->Child(next);
  // With the placeholder at 100 and its right neighbour at 150, a card at 140 changes nothing and
  // one at 160 moves the placeholder by one. A fast drag catches up over several events.
  if (neighbour && (isRight ? neighbour->Position().x < x : neighbour->Position().x > x))
    placeholder.SetSiblingIndex(next);
}

}  // namespace

void EnemyGenInfoVM::UpdateProperties() {
  if (!Vector2IntExt::IsValid(startPointIndex)) return;
  // Without an answer info becomes null, so a speed typed later is not written into an info that
  // is no longer shown.
  const auto before = std::exchange(
      info, ATool::DispatchEvent(ToolEvent::EnemyTool_GetEnemyGenInfo, startPointIndex).value_or(nullptr));
  if (!info) return;
  TargetIndexStr = Vector2IntExt::IsValid(info->Target) ? CellText(info->Target) : "NULL";
  GenSpeed = info->GenSpeed;
  // Same object, same cards: the target and speed above are read at each update, the queue is not.
  if (info == before) return;
  EnemyGenQueue = std::nullopt;  // the old copy may be equal, while the cards are not
  EnemyGenQueue = info->EnemyGenQueue;
}

void EnemyGenInfoVM::OnValueChanged() {
  if (info) info->GenSpeed = GenSpeed.Value();
}

void EnemyGenInfoVM::Forget() {
  // With info null, the next update takes even the same info for a new one and copies its queue;
  // otherwise a reopened panel would stay without cards.
  info = nullptr;
  EnemyGenQueue = std::nullopt;
}

void EnemyGenInfoView::InitOnce() {
  // An enemy whose type in the table is none of these has no tab and so appears in no catalogue.
  for (const int type : {1, 2, 3})
    BindEvent(TabOf(type), false, [this, type](bool isOn, Toggle&) {
      if (isOn) SwitchCards(type);
    });
  BindValueFrom(m_end, enemyGenInfoVM->TargetIndexStr);
  TwoWayBinding(m_speed, enemyGenInfoVM->GenSpeed);
  OnClick(m_remove, [this] { ATool::DispatchEvent(ToolEvent::EnemyTool_RemoveEnemyGenInfo, StartPoint()); });
  OnClick(m_clear, [this] {
    ATool::DispatchEvent(ToolEvent::EnemyTool_ClearEnemy, StartPoint());
    // Clearing the queue leaves the info the same object, so no rebuild would remove the cards.
    enemyGenQueueCards.Close();
  });
  OnClick(m_setTarget, [] { ATool::DispatchEvent(ToolEvent::EnemyTool_SelectingTargetPoint); });
  enemyGenInfoVM->EnemyGenQueue.OnValueChanged(this, &EnemyGenInfoView::ShowQueue);
}

// The handlers are bound by now, so turning the first tab on fills the catalogue.
void EnemyGenInfoView::InitOnceLate() { TabOf(1).SetIsOn(true); }

void EnemyGenInfoView::Refresh() {
  enemyGenInfoVM->UpdateStartPoint(StartPoint());
  m_start->SetText(CellText(StartPoint()));
}

Toggle& EnemyGenInfoView::TabOf(int enemyType) const {
  return *Get<Toggle>(Format("EnemyCardsList/Tabs/EditorCardToggle-{0}", enemyType));
}

void EnemyGenInfoView::SwitchCards(int enemyType) {
  enemyCards.Close();
  for (const EnemyInfo& row : CfgManager::GetTable<EnemyInfoTable>()) {
    if (row.Type != enemyType) continue;
    const auto add = [this, id = row.ID] {
      AddQueueCard({id, 1});
      ATool::DispatchEvent(ToolEvent::EnemyTool_AddEnemy, StartPoint(), id);
    };
    enemyCards.Open(UIViewName::EnemyCard, totalCardsContent,
                    EnemyCard::Params{.id = row.ID, .clickCB = add});
  }
}

void EnemyGenInfoView::ShowQueue() {
  enemyGenQueueCards.Close();
  if (const auto& queue = enemyGenInfoVM->EnemyGenQueue.Value())
    for (const EnemyCount entry : *queue) AddQueueCard(entry);
}

// A card's place in the row is its entry's place in the queue.
void EnemyGenInfoView::AddQueueCard(EnemyCount entry) {
  EnemyCard::Params card{.id = entry.id, .count = entry.count, .editable = true, .dragCB = MovePlaceholder};
  card.removeCardCB = [this](EnemyCard& removed) {
    // The place is read at the click, not kept from the opening, because removals and drags shift
    // it: once card 0 is gone, card 2 sends 1. It is also read before the card leaves the row.
    ATool::DispatchEvent(ToolEvent::EnemyTool_RemoveEnemy, StartPoint(), removed.Index());
    removed.CloseSelf();
  };
  card.changeCountCB = [this](EnemyCard& changed, int count) {
    ATool::DispatchEvent(ToolEvent::EnemyTool_ModifyEnemyCount, StartPoint(), changed.Index(), count);
  };
  card.endDragCB = [this](int oldIndex, int newIndex) {
    ATool::DispatchEvent(ToolEvent::EnemyTool_ReorderEnemy, StartPoint(), oldIndex, newIndex);
  };
  enemyGenQueueCards.Open(UIViewName::EnemyCard, genQueueContent, card);
}

}  // namespace game::prototype
