/*
 * Teaches props, either chosen before a level or used in one. Both lessons unlock the prop's slot,
 * give some of it for free and point at the slot; a small table says which profiler steps belong
 * to a prop and which trap it becomes. The lesson in a level also adds practice thieves, moves the
 * prop to a road cell where it reaches many of them, and keeps the level paused until the player
 * confirms. The record is set at the end of each chain.
 */
#include "config/CfgManager.h"
#include "config/WaveTables.h"
#include "core/events/ui/GamingPanel.h"
#include "enemies/EnemyController.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "levelmap/TerrainManager.h"
#include "traps/TrapBase.h"
#include "traps/triggers/CylinderTriggerCreator.h"
#include "tutorial/lessons/Phrases.h"
#include "ui/UIManager.h"
#include "ui/ingame/props/PropView.h"

namespace game::TarnwickTutorial {

namespace {

// A trapID of -1 marks a prop without a trap: the camera doesn't move to it, and afterPlacing
// keeps its default.
struct TaughtProp {
  int propID = 0, trapID = -1;
  Point afterTap{}, afterPlacing{};
};

constexpr TaughtProp kTaughtProps[] = {
    {2001, -1, Point::OutGame_Prop_AddTrap},
    {2002, -1, Point::OutGame_Prop_AddCoin},
    {2003, -1, Point::OutGame_Prop_AddBox},
    {2004, 80, Point::InGame_Prop_ToUseBomb, Point::InGame_Prop_PlaceBomb},
    {2005, 81, Point::InGame_Prop_ToUseFreezen, Point::InGame_Prop_PlaceFreezen},
    {2006, 82, Point::InGame_Prop_ToUseSlingshot, Point::InGame_Prop_PlaceSlingshot},
};

// An unlisted prop gets the defaults, with a trapID of -1.
TaughtProp AboutProp(int propID) {
  const auto* found = std::ranges::find(kTaughtProps, propID, &TaughtProp::propID);
  return found == std::end(kTaughtProps) ? TaughtProp() : *found;
}

Hollow SlotOf(int propID) {
  return Part(UIViewName::PropView, "", [propID](Component& slot) {
    return slot.Owner().IsActive() && slot.As<PropView>()->UIParameters().ID == propID;
  });
}

Steps UnlockSlot(int propID) {
  return {ShowUnlockPropEffect(propID, false), WaitForTime(0.5f, Clock::Unscaled),
          ShowUnlockPropEffect(propID, true)};
}

// The rows of the practice thieves: the key with a digit.
std::vector<const TutorialEnemyGenerator*> GetCfgs(const std::string& key) {
  std::vector<const TutorialEnemyGenerator*> rows;
  // A missing number is skipped and doesn't end the search: if a key has rows 1 and 3, both are
  // found. A row 10 isn't looked for.
  for (int number = 1; number <= 9; ++number)
    if (const auto* row = CfgManager::GetTable<TutorialEnemyGeneratorTable>().GetRecord(key + ToText(number)))
      rows.push_back(row);
  return rows;
}

Steps AddMore(const std::vector<const TutorialEnemyGenerator*>& rows) {
  Steps steps;
  for (const auto* row : rows)
    steps.nodes.push_back(
        GenerateEnemy({row->BornPoint, row->TargetPoint, row->BornInterval, row->EnemyIDxCount}, true));
  return steps;
}

int CountThieves(Vec3 place, float reach) {
  const auto isInReach = [&](const Ref<EnemyController>& thief) {
    return thief && Distance(thief->GetTransform().Position(), place) <= reach;
  };
  return static_cast<int>(std::ranges::count_if(EnemyGenerator::Instance().EnemyList(), isInReach));
}

// A road without a trap, from where the prop reaches most thieves. Of equals the nearest to the wanted cell.
Int2 BestCellFor(TrapBase& prop, Int2 wanted) {
  const auto* trigger = prop.Owner().GetInChildren<CylinderTriggerCreator>();
  const TileGrid& tiles = TerrainManager::Instance().Tiles;
  Int2 best = wanted;
  // Lower than any real rank, as a count is at least 0. If no road cell is free, wanted is
  // returned.
  std::pair most(-1, 0);
  for (const Int2 cell : tiles.Cells()) {
    const Tile& tile = *tiles[cell];
    if (!tile.IsRoad() || tile.isHold != HoldType::Empty) continue;
    const int steps = std::abs(cell.x - wanted.x) + std::abs(cell.y - wanted.y);
    // Pairs compare by the count first, then by -steps. With wanted at (5, 2), 3 thieves at (5, 3)
    // give (3, -1) and beat 3 at (7, 2) with (3, -2), but 4 at (9, 2) give (4, -4) and win. On a
    // full tie the earlier cell stays.
    const std::pair rank(CountThieves(tile.CraftPos(), trigger ? trigger->radius : 1), -steps);
    if (rank > most) best = cell;
    most = std::max(most, rank);
  }
  return best;
}

Steps MoveToThieves(Int2 wanted) {
  const NodeParamter<Int2> cell(wanted);
  // The cell is worked out when the step runs, since thieves move until then, and the second step
  // reads it from the same parameter. With no trap in hand it stays at wanted.
  return {Do([=] {
            if (TrapBase* prop = TrapInHand()) cell.SetValue(BestCellFor(*prop, wanted));
          }),
          MoveCreatingTrapDyn(cell)};
}

}  // namespace

void Tutorial_PreSelectProp::CreatePreSelectProp(PropTutorialData propTutorialData,
                                                 const std::string& tipI18Key, bool isHideAvatar) {
  const auto [propID, giveAmount, tutorialType] = propTutorialData;
  TipStyle style = kDark;
  style.isHideAvatar = isHideAvatar;
  // Unlocking and giving happen under one block, so the slot can't be tapped before the prop is
  // there.
  Arm({
      JustPass(),
      Blocked({UnlockSlot(propID), GiveFreePropOnlyOnce(propID, giveAmount, false)}),
      ShowDialogTip(tipI18Key, style, {SlotOf(propID).Forced().PassingTaps()}),
      // The tap is the lesson's. What it asks for is done all the same.
      Do([propID] {
        if (const Transform* slot = SlotOf(propID).Find()) slot->GetComponent<PropView>()->OnSelected(false);
      }),
      SendTutorialStep(AboutProp(propID).afterTap),
      IsViewedTutorial(tutorialType),
  });
}

void Tutorial_UseInGameProp::CreateInGamePropCommon(const InGamePropTutorialInfo& info) {
  const auto* row = CfgManager::GetTable<TutorialEnemyGeneratorTable>().GetRecord(info.createKey);
  // Without a usable row nothing is armed, and the level plays on without this lesson.
  if (!row || row->OccurRound < 1) return Log::Error("新手引导局内道具出现波次小于等于0！");
  const TaughtProp prop = AboutProp(info.propID);
  // The comparison is made when the trap is looked up, not here, where the prop isn't in hand yet.
  const Hollow inHand = Thing<TrapBase>("", [](Component& trap) { return &trap == TrapInHand(); });
  // The waits after the pause use the unscaled clock, which goes on while the level stands.
  // ResumeGame comes only after the confirm button, so the thieves can't walk out of the prop's
  // reach in between.
  Arm({
      OnRoundStart(row->OccurRound),
      AddMore(GetCfgs(info.bornPrefix)),
      UntilHandIsFree(),
      Blocked({CloseUI(UIViewName::TrapControl), WaitForTime(row->DelaySecond, Clock::Unscaled)}),
      // A new thief's card would take the prop out of the player's hand, and a choice of cards hides it.
      Await([] {
        return [] {
          return !LevelManager::Instance().Logic->IsIntroducingEnemy() && !UIManager::IsWorldCovered();
        };
      }),
      Blocked({
          PauseGame(),
          GiveFreePropOnlyOnce(info.propID, info.giveCount, true),
          UnlockSlot(info.propID),
          SendEvent<UIEvent::FoldGamePanelTLB>(),
      }),
      ShowDialogTip(info.tipKeyA, kClear, {SlotOf(info.propID).Forced().PassingTaps()}),
      SendTutorialStep(prop.afterTap),
      CreateTrapAction(prop.trapID, info.propID),
      SendClickPropEvent(info.propID),
      MoveToThieves(row->BornPoint),
      Blocked({
          WaitForTime(0.2f, Clock::Unscaled),
          prop.trapID < 0 ? Empty() : FocusOn(inHand, row->CameraFocusOffset, row->CameraFocusRotate, 1),
          WaitForTime(0.2f, Clock::Unscaled),
      }),
      AskForButton("Button-Confirm", info.tipKeyB),
      SendTutorialStep(prop.afterPlacing),
      ResumeGame(),
      RecoverCamera(),
      IsViewedTutorial(info.record),
  });
}

}  // namespace game::TarnwickTutorial
