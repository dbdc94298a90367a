/*
 * Copies the thieves' buffs into two parallel arrays and shows them in pages of icons. A change of
 * the values makes UpdateBuffInfo start from the first buff, and ShowNext calls itself at the end
 * of each page until none is left.
 */
#include "ui/ingame/buffs/BuffInfoBar.h"

#include "core/GlobalInfos.h"
#include "core/UIViewName.h"

namespace game {

REGISTER_CLASS(BuffInfoVM)
REGISTER_CLASS(BuffInfoBar)

void BuffInfoVM::UpdateProperties() {
  const auto* buffs = GlobalInfos::Get(LevelLogicAttribute::EnemyBuffs);
  if (!buffs) return;
  std::vector<std::string> types;
  std::vector<float> values;
  for (const auto& [type, value] : *buffs) {
    types.push_back(type);
    values.push_back(value);
  }
  // The types go first, because setting the values sets off the parade, which reads both arrays by
  // the same index.
  BuffType.SetArray(std::move(types));
  BuffValue.SetArray(std::move(values));
}

void BuffInfoBar::InitOnce() { buffInfoVM->BuffValue.OnValueChanged(this, &BuffInfoBar::UpdateBuffInfo); }

// That ends the parade; and the next level may begin with the same values.
void BuffInfoBar::Clear() { buffInfoVM->BuffValue.Clear(); }

void BuffInfoBar::UpdateBuffInfo() {
  // Otherwise the old parade's waiting steps would open icons among the new ones.
  m_showBuffOperation.Stop();
  CloseAllBuff();
  m_curIndex = 0;
  ShowNext();
}

void BuffInfoBar::ShowNext() {
  // At least 1, or a page would never get ahead. With 6 buffs and 4 at a time the pages are 0 to 3
  // and 4 to 5; the third call returns.
  const int end = std::min(m_curIndex + std::max(MaxItemCount, 1), buffInfoVM->BuffValue.Length());
  if (m_curIndex >= end) return;
  INormalOperation page = Operation::StartChain(RepeatType::Fixed).BindTo(&Owner());
  // m_curIndex reaches the end while the chain is still being built, so each step keeps its own
  // index.
  for (float pause = 0; m_curIndex < end; ++m_curIndex, pause += 0.1f)
    page.Wait(pause).Append([this, index = m_curIndex] {
      buffIcons.Open(UIViewName::BuffIcon, &GetTransform(), BuffIcon::Params{buffInfoVM->BuffType[index]})
          ->UpdateInfo(buffInfoVM->BuffValue[index], true);
    });
  page.Wait(BuffIconDuration).Append([this] { CloseAllBuff(); });
  // Longer than the 0.2 seconds an icon takes to slide out, so the pages do not overlap.
  m_showBuffOperation = page.Wait(0.3f).Append([this] { ShowNext(); });
}

}  // namespace game
