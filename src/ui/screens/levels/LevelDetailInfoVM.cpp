/*
 * Derives what level views display from the config tables, the save data and the mode kept by
 * LevelManager. In the detail model a change of LevelIndex or LevelMode leads to UpdateViewValues,
 * which recomputes the other bindable values; a change of mode is first written to LevelManager.
 * Describe reads in the opposite direction, taking the mode from LevelManager before it
 * recomputes. The overview model keeps one state per chapter and refills them from the save data
 * in UpdateProperties.
 */
#include "ui/screens/levels/LevelDetailInfoVM.h"

#include "config/CfgManager.h"
#include "config/GlobalSetting.h"
#include "config/LevelTables.h"
#include "level/LevelManager.h"
#include "level/LevelRules.h"
#include "savedata/GameDataTool.h"
#include "savedata/LevelData.h"
#include "ui/UIUtilities.h"
#include "ui/binding/I18NVM.h"
#include "ui/screens/levels/MiniMaps.h"

namespace game {

REGISTER_CLASS(LevelDetailInfoVM)
REGISTER_CLASS(LevelOverviewInfoVM)

namespace {

// Hard counts its own candies. For both story modes CandyRewardMode.x decides: 1 takes the Easy
// count, 2 the better of Easy and Normal, so 2 and 3 give 3 and not 5; other values give 0.
int CollectedCandy(const LevelInfo& level, LevelMode mode) {
  const auto kept = [&](LevelMode in) { return GameDataTool::GetCandyCount(in, level.ID); };
  if (mode == LevelMode::Hard) return kept(mode);
  if (level.CandyRewardMode.x == 1) return kept(LevelMode::Easy);
  return level.CandyRewardMode.x == 2 ? std::max(kept(LevelMode::Easy), kept(LevelMode::Normal)) : 0;
}

}  // namespace

std::string TitleOfLevel(int levelID, bool isSmash) {
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(levelID);
  // An unknown id or a level without titles gives an empty string. A single title serves both
  // looks, being front and back at once.
  if (!level || level->Title.empty()) return "";
  return I18NVM::TextOf(isSmash ? level->Title.back() : level->Title.front());
}

// Chapters count from 1 and are clamped to the list: with three entries, chapters 0 and 1 read the
// first and chapter 5 the third. An empty list asks for no candies.
int SmashCandyOf(int chapter) {
  const std::vector<int>& candies = GlobalSetting::Get().SmashCandy;
  return candies.empty()
             ? 0
             : candies[std::min(static_cast<size_t>(std::max(0, chapter - 1)), candies.size() - 1)];
}

void LevelInfoBaseVM::OnCreate() {
  LevelMode.OnValueChanged(this, &LevelInfoBaseVM::OnLevelModeChanged);
  // The qualified name bypasses the override in LevelOverviewInfoVM, which would dereference
  // SmashEntryState before its OnCreate has set it.
  LevelInfoBaseVM::UpdateProperties();
}

void LevelInfoBaseVM::UpdateProperties() { LevelMode = LevelManager::Instance().CurrentLevelMode; }

void LevelDetailInfoVM::OnCreate() {
  LevelInfoBaseVM::OnCreate();
  LevelIndex.OnValueChanged(this, &LevelDetailInfoVM::UpdateViewValues);
}

void LevelDetailInfoVM::Describe(int levelIndex) {
  UpdateProperties();
  LevelIndex = levelIndex;
  // Needed even when the index is the one from before, since the save data may have changed in
  // between.
  UpdateViewValues();
}

void LevelDetailInfoVM::OnLevelModeChanged() {
  LevelManager::Instance().CurrentLevelMode = LevelMode.Value();
  UpdateViewValues();
}

void LevelDetailInfoVM::UpdateViewValues() {
  using enum game::LevelMode;
  const int id = LevelIndex.Value() + 1;
  const LevelInfo* level = id < 1 ? nullptr : CfgManager::GetTable<LevelInfoTable>().GetRecord(id);
  // Before the first Describe the index is -1 and the id 0. The values then keep what they had.
  if (!level) return;
  const game::LevelMode mode = LevelMode.Value();
  const bool isHard = mode == Hard, isModeOpen = GameDataTool::GetLevelState(id, mode) != nullptr;
  MaxHealth = LevelInfoTableExtension::GetTotalCandy(*level, Easy);
  // Both story modes ask whether Easy is open. Hard must be open itself, and the candy total must
  // reach the chapter's price.
  IsLevelOpen = GameDataTool::IsLevelOpened(id, isHard ? Hard : Easy) &&
                (!isHard || GameDataTool::GetTotalCandyCount() >= SmashCandyOf(level->ChapterAndLevel.x));
  IsHardMode = LevelManager::Instance().CurrentLevelMode == Hard;
  CurrentHealth = isModeOpen ? CollectedCandy(*level, mode) : 0;
  // Reads two values set above, so it has to follow them: 2 of 3 candies become "2/3".
  LevelCandyText = Format("{0}/{1}", CurrentHealth.Value(), MaxHealth.Value());
  NormalModePassed = isModeOpen && GameDataTool::GetCandyCount(isHard ? Hard : Normal, id) > 0;
  LevelIDText = UIUtilities::LevelNumber(*level);
  LevelMiniMap = MiniMaps::Instance().Of(id);
  IsEnableProp = LevelRules::MayBringProps(*level);
}

void LevelOverviewInfoVM::OnCreate() {
  LevelInfoBaseVM::OnCreate();
  const auto states = std::make_shared<ArrayBindableObject<int>>();
  states->SetArray(
      std::vector<int>(static_cast<size_t>(std::max(0, LevelInfoTableExtension::GetChapterCount()))));
  SmashEntryState = states;
}

void LevelOverviewInfoVM::UpdateProperties() {
  LevelInfoBaseVM::UpdateProperties();
  // Without save data the states stay as they are, at first all 0.
  if (!GameDataTool::HasData()) return;
  ArrayBindableObject<int>& states = *SmashEntryState.Value();
  for (int i = 0; i < states.Length(); ++i) states.SetAt(i, GameDataTool::GetSmashState(i + 1));
}

}  // namespace game
