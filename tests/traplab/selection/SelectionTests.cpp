// The choice of traps before a level.
#include "config/TrapShopTables.h"
#include "engine/interface/Button.h"
#include "tests/ui/ingame/HudStage.h"
#include "traplab/selection/TrapCard2.h"
#include "traplab/selection/TrapPackTryUseView.h"
#include "traplab/selection/TrapSelectingView.h"

using namespace game;

namespace {

// Listens before it opens the view, because a choice that needs no player is reported while the
// view opens. A later listener would leave chosen empty.
struct SelectionStage : HudStage {
  explicit SelectionStage(TrapSelectingParams params) {
    EventManager_::Instance().AddEventListener<TrapEvent::FinishSelectingTraps>(
        [this](const TrapEvent::FinishSelectingTraps& event) { chosen = event.trapIDs; });
    UIManager::OpenView(UIViewName::TrapSelectingView, std::move(params));
    Run(0.5);
  }
  static std::vector<TrapCard2*> List() {
    return Open(UIViewName::TrapSelectingView)->Owner().GetAllInChildren<TrapCard2>();
  }
  // Clicks the trap's card in the list, not in a slot. A trap without a card there is passed over
  // without a click.
  void Pick(int trapID) {
    for (const TrapCard2* card : List())
      if (card->ID() == trapID) Click(On(card->Owner()));
  }
  void Confirm() { Click(UIViewName::TrapSelectingView, "Button-Start"); }

  std::vector<int> chosen;
};

}  // namespace

// Two held traps and one lent trap fill exactly three places. The selected trap comes first and
// the others follow: 3, then 1 and 9.
TEST(TrapSelection, IsSkippedWhenAllTrapsFit) {
  SelectionStage stage({.holdTraps = {1, 3}, .trialTraps = {9}, .trapNum = 3, .selectedTraps = {3}});
  EXPECT_EQ(stage.chosen, (std::vector{3, 1, 9}));
  EXPECT_FALSE(stage.Open(UIViewName::TrapSelectingView));
}

TEST(TrapSelection, SlotsCloseUpAndTakeNoMoreThanTheLevelAllows) {
  SelectionStage stage(
      {.holdTraps = {1, 3, 6, 7, 9}, .trapNum = 3, .selectedTraps = {1, 3, 9}, .bannedTraps = {7}});
  // The three slots are full, so trap 6 is refused at first. Once 3 is taken out, 9 moves up and
  // one place is free: the banned 7 does not get it, and 6 goes to the end, giving 1, 9, 6.
  stage.Pick(6);
  stage.Click(stage.OnCard(3));
  stage.Pick(7);
  stage.Pick(6);
  ASSERT_EQ(stage.Cards().size(), 3u);
  EXPECT_LT(stage.OnCard(1).x, stage.OnCard(9).x);
  EXPECT_LT(stage.OnCard(9).x, stage.OnCard(6).x);
  stage.Confirm();
  EXPECT_EQ(stage.chosen, (std::vector{1, 9, 6}));
}

// Trap 3 can leave by its slot or by its card in the list, so both ways are tried. A second pick
// must not bring it back, and one card remains.
TEST(TrapSelection, ABannedTrapThatLiesInASlotCanOnlyBeTakenOut) {
  for (const bool isInItsSlot : {true, false}) {
    SelectionStage stage({.holdTraps = {1, 3, 6}, .trapNum = 2, .selectedTraps = {1, 3}, .bannedTraps = {3}});
    ASSERT_EQ(stage.Cards().size(), 2u);
    isInItsSlot ? stage.Click(stage.OnCard(3)) : stage.Pick(3);
    EXPECT_EQ(stage.Cards().size(), 1u);
    stage.Pick(3);
    EXPECT_EQ(stage.Cards().size(), 1u);
  }
}

TEST(TrapSelection, KeepsWhatTheLevelHasChosenThoughThePlayerLacksIt) {
  SelectionStage stage({.holdTraps = {1, 3, 6, 7}, .trapNum = 3, .selectedTraps = {10, 1}});
  // Trap 10 is not among the held ones, yet after being taken out it can be picked again. It then
  // stands behind trap 1.
  stage.Click(stage.OnCard(10));
  stage.Pick(10);
  stage.Confirm();
  EXPECT_EQ(stage.chosen, (std::vector{1, 10}));
  UIManager::OpenView(UIViewName::TrapSelectingView,
                      TrapSelectingParams{.holdTraps = {1, 3, 6, 7}, .trapNum = 3});
  stage.Run(0.5);
  EXPECT_TRUE(stage.Cards().empty()) << "no choice is remembered";
}

TEST(TrapSelection, TellsOfASkillAtItsFirstTap) {
  SelectionStage stage({.holdTraps = {1, 3, 6}, .trapNum = 2});
  GameDataTool::SetTrapAdditionalPower(3, 1);
  stage.Pick(3);
  const char* info = "Background/Image-InfoBackground/SkillInfo";
  EXPECT_FALSE(stage.Part(UIViewName::TrapSelectingView, info).IsActive());
  stage.Click("TrapSkillItemView", "SkillIcon");
  EXPECT_TRUE(stage.Part(UIViewName::TrapSelectingView, info).IsActive());
}

TEST(TrapSelection, TellsOfTheTrapOnWhichThePointerRests) {
  SelectionStage stage({.holdTraps = {1, 3, 6}, .trapNum = 2});
  const auto name = [&] {
    return stage.TextOf(UIViewName::TrapSelectingView, "Background/Image-InfoBackground/Text (TMP)-Name");
  };
  const std::string first = name();
  for (const TrapCard2* card : stage.List())
    if (card->ID() == 6) stage.Point(stage.On(card->Owner()));
  // Right after the pointer arrives the old name still stands. It changes only after a rest, and
  // resting must not put the trap into a slot.
  EXPECT_EQ(name(), first);
  stage.Run(0.4);
  EXPECT_EQ(name(), I18NVM::TextOf("Trap_Name_6"));
  EXPECT_TRUE(stage.Cards().empty());
}

TEST(TrapSelection, ListsLentTrapsFirstAndNeedsAChoice) {
  SelectionStage stage({.holdTraps = {1, 3}, .trialTraps = {10}, .trapNum = 2});
  std::vector<int> open;
  // Locked cards count as 0, so the fourth entry checks that the open traps end after 10, 3 and 1.
  // The lent trap leads.
  for (const TrapCard2* card : stage.List()) open.push_back(card->IsLocked() ? 0 : card->ID());
  open.resize(4);
  EXPECT_EQ(open, (std::vector{10, 3, 1, 0}));
  stage.Confirm();
  ASSERT_TRUE(stage.Open(UIViewName::TrapSelectingView));
  const Button& ready = *stage.Part(UIViewName::TrapSelectingView, "Button-Start").Get<Button>();
  EXPECT_FALSE(ready.Interactable());
  stage.Pick(3);
  EXPECT_TRUE(ready.Interactable());
}

TEST(TrapPackTrial, DrawsByWeightAmongThePacksThatThePlayerLacks) {
  HudStage stage;
  GameDataTool::ViewNewTrapTips(2);
  CfgManager::Instance().Store<TrapLabSellPackConfigTable>({{.ID = 1, .Trap = {2}, .TryUseWeight = 50},
                                                            {.ID = 2, .Trap = {2, 4}, .TryUseWeight = 3},
                                                            {.ID = 3, .Trap = {5}, .TryUseWeight = 1}});
  for (const auto& [chance, pack] : {std::pair{0.0, 2}, {0.74, 2}, {0.76, 3}}) {
    Random::Replace([chance] { return chance; });
    EXPECT_EQ(TrapPackTryUseView::DrawNotHoldingPackByWeight(9999), pack);
  }
}
