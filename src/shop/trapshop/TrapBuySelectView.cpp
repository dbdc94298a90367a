/*
 * Drives a paged list of trap icons, one type at a time. The arrows don't move the selection
 * themselves: they send the same click event that Select listens to, so other views can follow it
 * too. A change of type goes through ShowGroup, which refills the list and selects its first trap.
 */
#include "shop/trapshop/TrapBuySelectView.h"

#include "core/EventManager_.h"
#include "core/events/ui/TrapShop.h"
#include "engine/interface/RecyclingList.h"
#include "engine/interface/UIRect.h"
#include "shop/trapshop/TrapSellItem.h"
#include "traplab/TrapLabManager.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(TrapBuySelectView)

void TrapBuySelectView::InitOnce() {
  // The list reuses its cells, so the second function has to set an icon's trap and its selection
  // afresh on each call.
  m_list->SetCells(
      [this](UIRect& group) -> SceneObject& {
        return Copy(m_template->GetTransform().Child(0)->Owner(), &group);
      },
      [this](size_t place, SceneObject& icon) {
        const int index = static_cast<int>(place);
        icon.Get<TrapSellItem>()->ShowTrap(index, tabIndex, index == trapItemIndex);
      });
  OnClick(m_left, [this] { Move(-1); });
  OnClick(m_right, [this] { Move(1); });
}

void TrapBuySelectView::Init() {
  m_subscriptions.Add<UIEvent::OnTrapLabTrapItemClick>(
      [this](const UIEvent::OnTrapLabTrapItemClick& click) { Select(click.trapIndex); });
  m_subscriptions.Add<UIEvent::ChangeTrapLabTrapType>(
      [this](const UIEvent::ChangeTrapLabTrapType& tab) { ShowGroup(tab.key); });
  // The group comes first: Select checks the index against count, and the event carries tabIndex.
  ShowGroup(TrapLabManager::kWallTraps);
  EventManager_::Instance().DispatchEvent(UIEvent::OnTrapLabTrapItemClick{0, tabIndex});
}

void TrapBuySelectView::Refresh() {
  const bool hasPages = count > maxPerLineShow;
  // Turns the scroll position into a number of traps: 0.5 with 20 traps gives 10. The left arrow
  // shows from 1 upwards and the right one up to 19, so each hides near its own end.
  const float at = m_list->HorizontalPosition() * static_cast<float>(count);
  m_left->Owner().SetActive(hasPages && at >= 1);
  m_right->Owner().SetActive(hasPages && at <= static_cast<float>(count - 1));
}

void TrapBuySelectView::ShowGroup(int key) {
  const TrapLabManager& catalogue = TrapLabManager::Instance();
  tabIndex = key;
  trapItemIndex = 0;
  count = static_cast<int>(
      (key == TrapLabManager::kGroundTraps ? catalogue.GetGroundTrap() : catalogue.GetWallTrap()).size());
  m_list->SetCount(count);
}

void TrapBuySelectView::Select(int index) {
  if (index < 0 || index >= count) return;
  trapItemIndex = index;
  m_list->Refresh();
}

// A step over the edge of a page turns it.
void TrapBuySelectView::Move(int by) {
  // For an empty group count - 1 is -1, below the lower bound; std::max keeps the range valid at 0
  // to 0.
  const int index = Clamp(trapItemIndex + by, 0, std::max(0, count - 1));
  // With 8 to a page, a step from 7 to 8 changes the quotient from 0 to 1 and scrolls to 8 - 0 =
  // 8; the step back scrolls to 7 - 7 = 0. maxPerLineShow must not be 0.
  if (index / maxPerLineShow != trapItemIndex / maxPerLineShow)
    m_list->ScrollTo(index - index % maxPerLineShow);
  EventManager_::Instance().DispatchEvent(UIEvent::OnTrapLabTrapItemClick{index, tabIndex});
}

}  // namespace game
