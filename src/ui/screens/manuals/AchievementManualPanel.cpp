/*
 * Lists the achievements, unlocked ones first, on pages whose cards are made in batches. Init
 * sorts the ids, shows the share unlocked and makes the first cards; later the scroll view asks
 * for more through CreateItemCallBack. Pager and scroll view are tied both ways: the pager's steps
 * move the pages, and a page change updates the pager.
 */
#include "ui/screens/manuals/AchievementManualPanel.h"

#include "config/CfgManager.h"
#include "config/RewardTables.h"
#include "core/UIViewName.h"
#include "savedata/AchievementTypes.h"
#include "savedata/GameDataTool.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/screens/manuals/AchievementView.h"

namespace game {

REGISTER_CLASS(AchievementManualPanel)

void AchievementManualPanel::InitOnce() {
  m_pager->Turned = [this](int step) { step < 0 ? _myScroll->MoveBack() : _myScroll->MoveNext(); };
  _myScroll->ChangePageCallBack = [this](int page) { m_pager->Show(page); };
  _myScroll->CreateItemCallBack = [this] { CreateCards(PerPageCount); };
}

void AchievementManualPanel::Init() {
  m_achievements.clear();
  for (const AchievementConfig& row : CfgManager::GetTable<AchievementConfigTable>())
    m_achievements.push_back(row.ID);
  // Both groups keep the table's order, and the returned range is the locked one behind. With 30
  // rows and 12 unlocked it holds 18, so unlocked is 30 - 18 = 12 and the bar fills to 0.4.
  const auto locked = std::ranges::stable_partition(m_achievements, [](int id) {
    return GameDataTool::IsUnlockedAchievement(static_cast<AchievementType>(id));
  });
  const int total = static_cast<int>(m_achievements.size()),
            unlocked = total - static_cast<int>(locked.size());
  SetUsingFont(m_title).SetText(I18NVM::TextOf("Achievement_Manual_Title", unlocked, total));
  m_progress->SetFillAmount(static_cast<float>(unlocked) / static_cast<float>(std::max(1, total)));
  const int pages = Pager::PagesFor(m_achievements.size(), PerPageCount / 2);
  m_pager->Show(1, pages);
  // Two batches are 16 cards, or four pages of four.
  CreateCards(2 * PerPageCount);
  _myScroll->Init(pages);
}

void AchievementManualPanel::CreateCards(size_t count) {
  // The number of open cards is also the index of the next one. With 24 of 30 made, end is min(32,
  // 30) = 30, and a further call makes none.
  const size_t end = std::min(m_openingView.Count() + count, m_achievements.size());
  for (size_t createIndex = m_openingView.Count(); createIndex < end; ++createIndex)
    m_openingView.Open(UIViewName::AchievementView, _myScroll->Content(),
                       AchievementViewParams{m_achievements[createIndex], true});
}

}  // namespace game
