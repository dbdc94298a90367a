/*
 * Lets the designer edit the current round's interval and buff sets through events to the enemy
 * tool. The view model pulls the interval, the number of sets and the shown set, and sends back an
 * interval only if it differs from the one it read. When another set is shown, its copy in Buffs
 * makes the view rebuild the cards. Adding or removing a buff sends an event and then opens or
 * closes that one card, so no rebuild is needed.
 */
#include "editor/prototype/views/BuffSettingView.h"

#include "core/UIViewName.h"
#include "editor/prototype/tools/ATool.h"
#include "editor/prototype/views/EditorCards.h"
#include "editor/prototype/views/WarningTips.h"
#include "ui/binding/Bindings.h"

namespace game::prototype {

REGISTER_CLASS(BuffsListInfoVM)
REGISTER_CLASS(BuffSettingView)

void BuffsListInfoVM::UpdateProperties() {
  const std::optional<float> interval = ATool::DispatchEvent(ToolEvent::EnemyTool_GetCurrRoundInterval);
  if (!interval) return;
  Interval = *interval;
  // Read back from the property, not from the answer, so that what a binding may have made of the
  // number also counts as read.
  m_readInterval = Interval.Value();
  const int total = ATool::DispatchEvent(ToolEvent::EnemyTool_GetBuffsListCount).value_or(0);
  // Set before the page, as the slider's range has to hold it.
  TotalPage = total;
  // The lower bound is applied first so that the total wins: of 3 sets, page 5 becomes 3 and page
  // 0 becomes 1, but with no sets the result is 0.
  Page = std::min(std::max(Page.Value(), 1), total);
  ShowSet(ATool::DispatchEvent(ToolEvent::EnemyTool_GetBuffs, Page.Value() - 1).value_or(nullptr));
}

void BuffsListInfoVM::OnValueChanged() {
  if (Interval.Value() != m_readInterval)
    ATool::DispatchEvent(ToolEvent::EnemyTool_SetCurrRoundInterval, Interval.Value());
}

void BuffsListInfoVM::ShowSet(std::shared_ptr<BuffSet> set) {
  // Compares pointers, not contents. A set whose buffs were changed from this panel is still the
  // same set and keeps its cards.
  if (std::exchange(buffs, set) == set) return;
  Buffs = std::nullopt;  // the old copy may be equal, while the cards are not
  if (set) Buffs = PairsOf(*set);
}

void BuffSettingView::InitOnce() {
  constexpr std::pair<const char*, const char*> kCatalogue[] = {{"MoveSpeed", "Speed"},
                                                                {"Health", "Health"},
                                                                {"shield@2x_0", "Shield"},
                                                                {"Reward_0", "Reward"},
                                                                {"gravity@2x_0", "Weight"}};
  for (const auto& [name, caption] : kCatalogue) {
    const BuffCard::Params card{
        .id = name, .caption = caption, .clickCB = [this, id = name] { AddBuff(id); }};
    UIManager::OpenView(UIViewName::BuffCard, card, {.parent = totalCardsContent});
  }
  BuffsListInfoVM& vm = buffsListInfoVM;
  TwoWayBinding(m_interval, vm.Interval);
  BindMaxValueFrom(m_slider, vm.TotalPage);
  TwoWayBinding(m_slider, vm.Page);
  BindValueFrom(m_page, vm.Page);
  OnClick(m_remove, [this] { ATool::DispatchEvent(ToolEvent::EnemyTool_RemoveBuffs, ShownSet()); });
  OnClick(m_add, [] { ATool::DispatchEvent(ToolEvent::EnemyTool_IncreaseBuffs); });
  vm.Buffs.OnValueChanged(this, &BuffSettingView::ShowBuffs);
}

void BuffSettingView::AddBuff(const std::string& name) {
  const std::optional<int> answer = ATool::DispatchEvent(ToolEvent::EnemyTool_AddBuff, ShownSet(), name, 0);
  // The shown set is still the same object, so ShowBuffs will not run; the new card is added by
  // hand with the same 0 that was sent.
  if (answer == Rounds::RoundInfo::kDone) return AddSetCard({name, 0});
  ShowTip(answer == Rounds::RoundInfo::kRefused ? "Buff: " + name + "已存在" : "未添加Buffs列表");
}

void BuffSettingView::ShowBuffs() {
  buffCards.Close();
  if (const auto& buffs = buffsListInfoVM->Buffs.Value())
    for (const BuffValue& buff : *buffs) AddSetCard(buff);
}

void BuffSettingView::AddSetCard(const BuffValue& buff) {
  BuffCard::Params card{.id = buff.name, .value = buff.value, .editable = true};
  card.removeCardCB = [this](BuffCard& removed, const std::string& name) {
    // The name refers to the card's own parameters, so it is used before the card closes.
    ATool::DispatchEvent(ToolEvent::EnemyTool_RemoveBuff, ShownSet(), name);
    removed.CloseSelf();
  };
  card.changeValueCB = [this](BuffCard&, const std::string& name, float value) {
    ATool::DispatchEvent(ToolEvent::EnemyTool_ChangeBuff, ShownSet(), name, value);
  };
  buffCards.Open(UIViewName::BuffCard, buffsContent, card);
}

}  // namespace game::prototype
