/*
 * Fills a level's card from the config, the save and the player's score record, and leads from it
 * to the level's panel on the globe. The level id and isSmash come from the parameters and
 * together choose the open state, the rank entry, the title, the badges and the rewarded trap.
 * InitOnce attaches what is the same for every level, Init fills in the rest, and Go runs when the
 * button is pressed.
 */
#include "ui/screens/overview/LevelViewItem.h"

#include "challenge/SelfScoreRecord.h"
#include "challenge/TarnwickLeaderboard.h"
#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/UIViewName.h"
#include "level/LevelManager.h"
#include "savedata/GameDataTool.h"
#include "ui/UISpriteResources.h"
#include "ui/UIUtilities.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/LongPressTipView.h"
#include "ui/screens/globe/LevelSelector.h"
#include "ui/screens/levels/LevelInfoPanelV2.h"
#include "ui/screens/levels/MiniMaps.h"
#include "ui/widgets/PointerEventTrigger.h"

namespace game {

REGISTER_CLASS(LevelViewItem)

void LevelViewItem::InitOnce() {
  // These texts don't depend on the level, so they are attached once and not in Init. The normal
  // and the smash badge share one text.
  LongPressTipHelper::ExplainOnPress(*m_badges->_badgeEasy, "LevelOverview_LongPress_Medal1");
  LongPressTipHelper::ExplainOnPress(*m_badges->_badgeNormal, "LevelOverview_LongPress_Medal2");
  LongPressTipHelper::ExplainOnPress(*m_badges->_badgeSmash, "LevelOverview_LongPress_Medal2");
  LongPressTipHelper::ExplainOnPress(*m_badges->_badgeRank, "LevelOverview_LongPress_MCup");
}

void LevelViewItem::Init() {
  const auto [levelID, isSmash] = UIParameters();
  // A story card asks about Easy alone; Normal plays no part in whether it's open.
  const bool isOpen = GameDataTool::IsLevelOpened(levelID, isSmash ? LevelMode::Hard : LevelMode::Easy);
  const auto entry =
      SelfScoreRecord::Instance().GetLevelEntryData(TarnwickLeaderboard::CurrentSeason, levelID, !isSmash);
  // A missing entry and a rank below 1 end up the same: the card shows "-".
  const int rank = entry ? entry->globalRank : 0;
  _levelMapImg->SetSprite(MiniMaps::Instance().Of(levelID));
  _levelMapLock->SetActive(!isOpen);
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(levelID);
  SetUsingFont(_levelName)
      .SetText((level ? UIUtilities::LevelNumber(*level) + " " : "") + TitleOfLevel(levelID, isSmash));
  _goAndRank->SetActive(isOpen);
  SetUsingFont(_rankText).SetText(I18NVM::TextOf("LevelInfoPanel_Rank") + ": " +
                                  (rank < 1 ? "-" : ToText(rank)));
  m_badges->Show(levelID, isSmash);
  ShowRewardedTrap();
}

void LevelViewItem::ShowRewardedTrap() {
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(UIParameters().levelID);
  // NewTraps has the story's traps at 0 and those of the hard mode at 1. If a level has the single
  // entry {12}, its story card shows trap 12, and its hard card shows none, as 1 isn't below the
  // size of 1. Only the first trap of an entry is shown.
  const size_t entry = UIParameters().isSmash ? 1 : 0;
  const bool hasEntry = level && entry < level->NewTraps.size() && !level->NewTraps[entry].empty();
  const int trap = hasEntry ? level->NewTraps[entry][0] : 0;
  _trapReward->SetActive(trap >= 1);
  if (trap < 1) return;
  _toGetTrapImg->SetSprite(UISpriteResources::TrapIcon(trap));
  _trapLock->SetActive(!GameDataTool::HasTrap(trap));
}

// The overview closes first: that wakes the globe, which has to stand still for the level's panel.
void LevelViewItem::Go() {
  // Copied before the overview closes: this card is one of its child views, so its parameters
  // mustn't be read after that.
  const auto [levelID, isSmash] = UIParameters();
  const LevelMode mode = isSmash ? LevelMode::Hard : LevelMode::Easy;
  UIManager::CloseView(UIViewName::OverviewPanel);
  // TurnToAndOpen is given no mode, so the mode has to be set beforehand, both in the level
  // manager and in the globe's selector.
  LevelManager::Instance().CurrentLevelMode = mode;
  LevelSelector::Instance().SwitchMode(mode, false);
  LevelInfoPanelV2::TurnToAndOpen(levelID, "LevelViewPanel");
}

}  // namespace game
