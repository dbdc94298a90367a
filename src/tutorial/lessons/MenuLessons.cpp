/*
 * Walks the player through the menus with tips on single buttons, from the chest of a level over
 * the globe into the lab. Each function arms one chain that starts at once through JustPass. The
 * tips wait for the player, so a profiler step that follows a tip is sent only when that tip is
 * done. Cards, bars and items are picked by the parameters of their view, since several of one
 * kind can be open together.
 */
#include "traplab/lab/PropertyBars.h"
#include "traplab/lab/TrapCard_LabNew.h"
#include "tutorial/lessons/Phrases.h"
#include "ui/ingame/chests/ChestPanelItem.h"
#include "ui/screens/overview/LevelViewItem.h"

namespace game::TarnwickTutorial {

namespace {

// The view whose parameters pass the test.
template <class View>
Selector OpenedWith(std::function<bool(const typename View::Params&)> test) {
  // As gives null for a component of another type, so the parameters are read only from a real
  // View.
  return [test](Component& view) { return view.As<View>() && test(view.As<View>()->UIParameters()); };
}

Steps FocusOnTrapLabCard(int trapID, const char* tipKey = "Tutorial_Tip_Enhance_2") {
  const Selector card = OpenedWith<TrapCard_LabNew>(
      [trapID](const auto& shown) { return shown.trapInfo->BaseInfo.ID == trapID; });
  // The first wait gives LocateLabTrap time to bring the card into place before the tip points at
  // it.
  return {
      LocateLabTrap(trapID),
      BlockedWait(0.8f),
      ShowDialogTip(
          tipKey, kDark,
          {Part(UIViewName::TrapCard_LabNew, "Background", card).Forced().WithHole().PassingTaps()}),
      BlockedWait(0.8f),
  };
}

void LeadToLab(std::string tipKey, Point point) {
  Arm({
      JustPass(),
      BlockedWait(2),
      ShowDialogTip(std::move(tipKey), kDark,
                    {Part(UIViewName::MainMenuView, "LeftDownPart/TrapLab").Forced()}),
      SendTutorialStep(point),
  });
}

}  // namespace

void Tutorial_Menu::CreateQuickStart() {
  const Selector secondLevel =
      OpenedWith<LevelViewItem>([](const auto& card) { return card.levelID == 102; });
  // The tips follow the way from the start button over the level's card to its info panel, so they
  // can't be swapped; the blocked waits bridge the time until the next view is there. The quick
  // start's record comes last: if the lesson is left halfway, it stays unset.
  Arm({
      JustPass(),
      SendTutorialStep(Point::QuickStart_1),
      BlockedWait(1),
      ShowDialogTip("Tutorial_Tip_Main_StartLevel_1", kDark,
                    {Part(UIViewName::MainMenuView, "QuickStartRoot/QuickStartView/Start").Forced()}),
      SendTutorialStep(Point::QuickStart_2),
      BlockedWait(1),
      FirstTime(Record::INTERFACE_OverViewPanel),
      ShowDialogTip("Tutorial_Tip_Main_StartLevel_2", kDark,
                    {Part(UIViewName::LevelViewItem, "GoBg/GoLevel", secondLevel).Forced().PassingTaps()}),
      SendTutorialStep(Point::QuickStart_3),
      BlockedWait(1.5f),
      ShowDialogTip("Tutorial_Tip_Main_StartLevel_3", kDark,
                    {Part(UIViewName::LevelInfoPanelV2, "Bg/StartBtnRoot/NormalStart").Forced()}),
      SendTutorialStep(Point::QuickStart_4),
      IsViewedTutorial(Record::INTERFACE_QuickStart),
  });
}

void Tutorial_Menu::CreateLeaveSettlement() {
  const Selector material = OpenedWith<ChestPanelItem>([](const auto& item) { return item.itemID == 5011; });
  Arm({
      JustPass(),
      ShowDialogTip("Tutorial_Tip_Enhance_1", kDark, {Part(UIViewName::ChestPanelItems, "", material)}),
      IsViewedTutorial(Record::INTERFACE_LeaveSettlementToLab),
  });
}

void Tutorial_Menu::CreateLeaveSettlement2() {
  // Shows nothing at the chest. Passing through IsViewedTutorial is what sets the record.
  Arm({JustPass(), IsViewedTutorial(Record::INTERFACE_LeaveSettlementToLab2)});
}
void Tutorial_Menu::CreateLeaveSettlement3() {
  Arm({JustPass(), IsViewedTutorial(Record::INTERFACE_LeaveSettlementToLab3)});
}

void Tutorial_Menu::CreateToLab() { LeadToLab("Tutorial_Tip_Main_Lab_N_1", Point::TrapLab_1_To); }
void Tutorial_Menu::CreateToLab2() { LeadToLab("Tutorial_Tip_BuyTrap_0", Point::TrapLab_2_To); }
void Tutorial_Menu::CreateToLab3() { LeadToLab("Tutorial_Tip_Enhance_2", Point::TrapLab_3_To); }

void Tutorial_Menu::CreateInLab() {
  const Selector damage =
      OpenedWith<TrapEnhanceBarItem2>([](const auto& bar) { return bar.prop.NameI18NKey == "P_Damage"; });
  // The path is the card of the pins, the level-up button, the damage bar and the confirm button.
  // A step is sent after each of the last three, so the profiler shows how far a player came.
  Arm({
      JustPass(),
      BlockedWait(0.8f),
      FocusOnTrapLabCard(kPins),
      ShowDialogTip("Tutorial_Tip_Enhance_4", kClear,
                    {Part(UIViewName::TrapDetailPanel, "LevelUpBtn").Forced()}),
      SendTutorialStep(Point::TrapLab_1_In_Levelup),
      BlockedWait(1),
      ShowDialogTip("Tip_Main_Lab_NN_1", kDark,
                    {Part(UIViewName::TrapEnhanceBarItem2, "Btn", damage).Forced().WithHole()}),
      SendTutorialStep(Point::TrapLab_1_In_Prop),
      BlockedWait(0.5f),
      ShowDialogTip("Tip_Main_Lab_NN_2", kClear,
                    {Part(UIViewName::TrapLevelUpView, "Bg/ConfirmBtn").Forced()}),
      SendTutorialStep(Point::TrapLab_1_In_ConfirmUp),
  });
}

void Tutorial_Menu::CreateInLab2() {
  const Node buy = Empty();
  // Without the fan, Unless jumps straight to buy. With it, FirstTime sets the record, and
  // Reverse(AlwaysSuccess()) then fails and ends the chain, so buy is never reached by falling
  // through from above.
  Arm({
      JustPass(),
      BlockedWait(0.8f),
      FocusOnTrapLabCard(kDeskFan, "Tutorial_Tip_BuyTrap_1"),
      Unless(CheckAccountHoldTrap(kDeskFan), buy),
      FirstTime(Record::INTERFACE_InLab2),
      Reverse(AlwaysSuccess()),
      buy,
      ShowDialogTip("Tutorial_Tip_BuyTrap_2", kClear,
                    {Part(UIViewName::TrapInfoInTrapLab, "Bg/Source/BuyBtn").Forced()}),
      SendTutorialStep(Point::TrapLab_2_In_Buy),
  });
}

void Tutorial_Menu::CreateInLab3() {
  // Built here but started as the last step of the chain below, so a skill page closed before the
  // break-up tip is done doesn't set it off.
  const ChainRef skillPage = Script({
      OnCloseTrapSkillSelectPage(),
      BlockedWait(1),
      ShowDialogTip("Tutorial_Tip_BreakN_5", kSay, {Part(UIViewName::TrapDetailPanel)}),
      SendTutorialStep(Point::TrapLab_3_In_SelectSkill),
      BlockedWait(0.3f),
      ShowDialogTip(
          "Tutorial_Tip_BreakN_6", kDark,
          {Part(UIViewName::TrapInfoInTrapLab, "Bg/ItemRoots/EnhanceItemRoot/AccountMatCommonView/AddBtn")
               .Forced()
               .WithHole()}),
      SendTutorialStep(Point::TrapLab_3_In_JumpShop),
  });
  Arm({
      JustPass(),
      BlockedWait(1),
      FocusOnTrapLabCard(kPins),
      ShowDialogTip("Tutorial_Tip_BreakN_4", kClear,
                    {Part(UIViewName::TrapDetailPanel, "BreakBtn").Forced()}),
      SendTutorialStep(Point::TrapLab_3_In_Breakup),
      ActiveChain(skillPage),
  });
}

}  // namespace game::TarnwickTutorial
