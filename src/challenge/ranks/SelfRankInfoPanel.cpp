/*
 * Fills a scrolling list with rank rows for one chapter in one of two modes. Mode toggles and
 * chapter tabs both lead to UpdateRankList, which notes the choice, cancels the request before it
 * and starts Load. Load fills the list when the entries arrive, unless a later choice has
 * cancelled it.
 */
#include "challenge/ranks/SelfRankInfoPanel.h"

#include "challenge/SelfScoreRecord.h"
#include "config/CfgManager.h"
#include "config/FeatureTables.h"
#include "config/GlobalSetting.h"
#include "core/UIViewName.h"
#include "ui/UIAnimation.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(SelfRankInfoPanel)

void SelfRankInfoPanel::InitOnce() {
  m_list->BindDataFrom(rankDatas).SetItemViewName(UIViewName::RankListItem2);
  BindActiveFrom(*m_cover, IsLoadingScore);
  for (Toggle* mode : {m_story.Get(), m_smash.Get()})
    mode->Changed().Add([this, mode](bool isOn) {
      if (isOn) ChangeMode(*mode, mode == m_story.Get());
    });
  // No tab is checked while they are being built, so all may be off until Init has chosen a
  // chapter.
  m_chapters->SetAllowsAllOff(true);
  for (int chapter = 1; chapter <= GlobalSetting::Get().MaxChapterCount; ++chapter)
    chapterTabs.Open(
        UIViewName::ChapterTab, &m_chapters->GetTransform(),
        ChapterTab::Params{chapter, m_chapters.Get(), {this, &SelfRankInfoPanel::UpdateRankList}, true});
}

void SelfRankInfoPanel::Init() {
  const SeasonInfo* season = CfgManager::GetTable<SeasonInfoTable>().GetRecord(UIParameters().seasonID);
  const int lastChapter = season ? season->MaxChapterID : 1;
  // The remembered chapter is held to the season's last one: chapter 5 becomes 3 in a season that
  // ends at 3. A season without a record counts as having one chapter.
  ShowChapter(std::min(currentChapterID, lastChapter), isStoryMode);
  m_chapters->SetAllowsAllOff(false);
  for (ChapterTab* tab : chapterTabs.All())
    tab->Owner().SetActive(tab->UIParameters().chapterID <= lastChapter);
}

void SelfRankInfoPanel::ChangeMode(Toggle& toggle, bool isStory) {
  m_sliding.Stop();
  Vec3 below = m_modeMark->Position();
  below.x = toggle.GetTransform().Position().x;
  m_sliding = StartRoutine(UIAnimation::FlyTo_Duration(m_modeMark.Get(), below, 0.2f));
  for (ChapterTab* tab : chapterTabs.All()) tab->ChangeMode(isStory);
  // Each mode returns to the chapter that was last shown in it.
  ShowChapter(isStory ? chapterRecord.first : chapterRecord.second, isStory);
}

// A tab that is switched on loads its chapter.
void SelfRankInfoPanel::ShowChapter(int chapterID, bool isStory) {
  // Tabs were opened from chapter 1 upwards, so chapter n is at index n - 1. A tab that is already
  // checked has nothing to switch on, so its list is loaded directly.
  ChapterTab* tab = chapterTabs.At(static_cast<size_t>(chapterID - 1));
  if (tab && !tab->IsChecked()) return tab->Check();
  UpdateRankList(chapterID, isStory);
}

void SelfRankInfoPanel::UpdateRankList(int chapterID, bool isStory) {
  currentChapterID = (isStory ? chapterRecord.first : chapterRecord.second) = chapterID;
  isStoryMode = isStory;
  IsLoadingScore = true;
  rankDatas.Clear();
  // A fresh source takes the old one's place before the old one is cancelled, so the new load
  // doesn't start out cancelled.
  std::exchange(cancellation, {}).Cancel();
  Load(this, chapterID, isStory, cancellation);
}

Task<> SelfRankInfoPanel::Load(Ref<SelfRankInfoPanel> self, int chapterID, bool isStory,
                               CancellationSource token) {
  const std::vector<int> levels = GlobalSetting::Get().LevelIDArray.at(static_cast<size_t>(chapterID - 1));
  const auto entries = co_await SelfScoreRecord::Instance().GetLevelEntryDatasList(
      self->UIParameters().seasonID, levels, isStory, token);
  // Checked before anything is written, since by now the rows and the loading flag belong to a
  // later request.
  if (token.IsCancelled())
    co_return Log::Info("{0}.{1}: Cancel.. [{2}]", chapterID, isStory, "The operation was canceled.");
  if (!self || !entries) co_return;
  self->rankDatas.SetArray(GlobalRowsOf(*entries));
  self->IsLoadingScore = false;
}

}  // namespace game
