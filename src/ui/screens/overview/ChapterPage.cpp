/*
 * Builds one tab of the overview from two config tables: the chapter's record gives the unit ids,
 * and a unit's record gives its levels. ChapterPage opens a ChapterUnitItem for each unit, which
 * opens a card for each level, and isSmash is handed down all the way. If a record is missing,
 * Init returns before it fills anything. Once the units are opened, enterType decides where the
 * page is scrolled to.
 */
#include "ui/screens/overview/ChapterPage.h"

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/UIViewName.h"
#include "engine/interface/ScrollView.h"
#include "savedata/GameDataTool.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/screens/overview/LevelViewItem.h"

namespace game {

REGISTER_CLASS(ChapterUnitItem)
REGISTER_CLASS(ChapterPage)

void ChapterUnitItem::Init() {
  const auto* unit = CfgManager::GetTable<OverviewUnitToLevelInfoTable>().GetRecord(UIParameters().unitId);
  if (!unit) return;
  SetTextAndFont(_unitNameText, unit->UnitNameKey);
  for (const int level : unit->Levels)
    _levelItemViews.Open(UIViewName::LevelViewItem, _levelRoot,
                         LevelViewItemParams{level, UIParameters().isSmash});
}

int ChapterPage::ProgressOf(int chapterIndex, bool isSmash) {
  const auto* chapter = CfgManager::GetTable<OverviewChapterToUnitInfoTable>().GetRecord(chapterIndex);
  if (!chapter) return 0;
  int passed = 0, total = 0;
  for (const int id : chapter->Units) {
    const auto* unit = CfgManager::GetTable<OverviewUnitToLevelInfoTable>().GetRecord(id);
    for (const LevelMode mode : {LevelMode::Easy, LevelMode::Normal, LevelMode::Hard}) {
      // Lets only Hard through for the hard mode, and only Easy and Normal for the story. A unit
      // of 5 levels thus adds 5 to the total in the first case and 10 in the second.
      if (!unit || isSmash != (mode == LevelMode::Hard)) continue;
      passed += GameDataTool::GetLevelRangePassCount(unit->Levels, mode);
      total += static_cast<int>(unit->Levels.size());
    }
  }
  // Multiplied before the division, which rounds down: 7 of 30 gives 700 / 30 = 23. A tab without
  // levels gives 0 instead of dividing by zero.
  return total == 0 ? 0 : passed * 100 / total;
}

void ChapterPage::Init() {
  const Params& page = UIParameters();
  const auto* chapter = CfgManager::GetTable<OverviewChapterToUnitInfoTable>().GetRecord(page.chapterIndex);
  if (!chapter) return;
  SetTextAndFont(_chapterNameText, chapter->ChapterNameKey);
  std::string progress =
      I18NVM::TextOf("LevelOverview_Progress", ProgressOf(page.chapterIndex, page.isSmash));
  if (!page.isSmash)
    progress =
        Format("{0} + {1}: {2}", I18NVM::TextOf("Mode_Story"), I18NVM::TextOf("Mode_Flawless"), progress);
  SetUsingFont(_progressText).SetText(progress);
  for (const int unit : chapter->Units)
    _unitViews.Open(UIViewName::ChapterUnitItem, _unitRoot, ChapterUnitParams{unit, page.isSmash});
  // HoldLastPlace matches neither line, so the scroll position is left alone.
  if (page.enterType == EnterType::ByToggle) ScrollToTop();
  if (page.enterType == EnterType::ByFirstInit) StartRoutine(ScrollToLevel());
}

// Also for a chapter that fits the window, and so has no position to scroll to.
void ChapterPage::ScrollToTop() {
  // Leftover momentum would carry the content away from the top again.
  m_scroll->StopMovement();
  _unitRoot->SetAnchoredPosition({_unitRoot->AnchoredPosition().x, 0});
}

Routine ChapterPage::ScrollToLevel() {
  // The position is relative to the height of the content, so the cards opened in Init get a few
  // frames to be laid out first.
  for (int frame = 0; frame < 3; ++frame) co_await NextFrame();
  // 1 is the top and 0 the bottom: level 3 gives 1 - 3 / 9 = 0.67, and from level 9 on the clamp
  // holds it at 0.
  m_scroll->SetVerticalPosition(1 - Clamp01(static_cast<float>(UIParameters().levelIndex) / 9));
}

}  // namespace game
