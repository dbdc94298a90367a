/*
 * Takes gifts from the calendar for new players and checks the coins, the day reached and the
 * panels that follow. CalendarStage opens the view and finds the one card whose button can be
 * pressed. The state lies in the saved day count and a timestamp, which the tests move forward
 * instead of waiting.
 */
#include "config/RewardTables.h"
#include "engine/interface/Button.h"
#include "savedata/GameDataTool.h"
#include "startup/menu/NewPlayerRewardsItem.h"
#include "tests/startup/GameStage.h"

using namespace game;
using Tool = GameDataTool;

namespace {

struct CalendarStage : GameStage, TableChanges {
  CalendarStage() {
    EXPECT_TRUE(WaitFor("MainScenePanel"));
    Open();
  }
  void Open() {
    UIManager::OpenView("NewPlayerRewardsView");
    Step();
  }
  // The day whose gift can be taken; 0 when there is none.
  static int ReadyDay() {
    for (const auto* card : FindComponents<NewPlayerRewardsItem>())
      if (card->GetTransform().Find("Btn")->GetComponent<Button>()->Interactable())
        return card->UIParameters().day;
    return 0;
  }
  void Take() {
    for (const auto* card : FindComponents<NewPlayerRewardsItem>())
      if (card->UIParameters().day == ReadyDay())
        return card->GetTransform().Find("Btn")->GetComponent<Button>()->Click();
  }
  // Raises the count to the day, then sets the last sign-in back to 0, so that the gift counts as
  // not yet taken today. It can't go back to an earlier day.
  void SleepUntil(int day) {
    while (Tool::GetNewPlayerSignInDays() < day) Tool::UpdateNewPlayerSignInDays();
    Tool::SetPointTimestamp("NewPlaySignIn", 0);
  }
};

}  // namespace

TEST(NewPlayerRewards, GiveOneGiftADay) {
  CalendarStage stage;
  EXPECT_EQ(CalendarStage::ReadyDay(), 1);
  const int coins = Tool::GetCoin();
  stage.Take();
  EXPECT_EQ(Tool::GetCoin(), coins + 100);
  EXPECT_EQ(Tool::GetNewPlayerSignInDays(), 2);
  stage.Run(8);
  UIManager::CloseView("NewPlayerRewardsView");
  stage.Open();
  // Reopening the view on the same day must not offer the next gift, though the count is at 2
  // already.
  EXPECT_EQ(CalendarStage::ReadyDay(), 0);
}

TEST(NewPlayerRewards, ATrapThatIsHeldGivesNothing) {
  CalendarStage stage;
  stage.Change<NewPlayerRewardsTable>([](NewPlayerRewards& gift) { gift.ItemID = 28; });
  // Closed before the changes, so that the view opened later is built from the new table and day.
  UIManager::CloseView("NewPlayerRewardsView");
  stage.SleepUntil(4);
  Tool::ViewNewTrapTips(28);
  stage.Run(0.5);
  stage.Open();
  EXPECT_EQ(CalendarStage::ReadyDay(), 4);
  stage.Take();
  stage.Run(0.5);
  // The day is used up even though the gift gives nothing, or the player would be stuck on it.
  EXPECT_EQ(Tool::GetNewPlayerSignInDays(), 5);
  EXPECT_FALSE(GameStage::FindOpen("NewPlayerRewardsView"));
  EXPECT_FALSE(GameStage::FindOpen("GamingNewTrapPanel"));
}
