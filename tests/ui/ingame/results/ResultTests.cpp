// The screens at the end of a level.
#include "engine/interface/WidgetGroup.h"
#include "tests/ui/ingame/HudStage.h"
#include "ui/UISpriteResources.h"
#include "ui/ingame/results/CandyLostPanel.h"
#include "ui/ingame/results/GamingNewTrapPanel.h"
#include "ui/ingame/results/LevelPassPanel.h"
#include "ui/ingame/results/SettlementPanel_Mobile.h"

using namespace game;

// Two clicks and a Close on the same offer must produce a single answer, so the text stays
// "revived " without a "lost ". An offer whose ReviveCount has reached ReviveCountChanceNum, 2 of
// 2, fails at once and closes itself.
TEST(Revive, IsDecidedOnceForEachOffer) {
  HudStage stage;
  std::string answers;
  const auto offer = [&](int used) {
    return UIManager::OpenView<CandyLostPanel>({.OnSuccess = [&] { answers += "revived "; },
                                                .OnFail = [&] { answers += "lost "; },
                                                .ReviveCount = used,
                                                .ReviveCountChanceNum = 2})
        .As<CandyLostPanel>();
  };
  CandyLostPanel* panel = offer(1);
  panel->OnClickVipBtn();
  panel->OnClickVipBtn();
  panel->Close();
  EXPECT_EQ(answers, "revived ");

  EXPECT_TRUE(offer(2)->IsClosed());
  EXPECT_EQ(answers, "revived lost ");
}

TEST(LevelPass, StampsTheMedalThatWasEarned) {
  // What was earned before decides whether the medal is new. With 3 candies before, medal_2x is
  // already owned and only a perfect round brings something new; with 6 before, even the perfect
  // round's medal is an old one.
  const struct {
    int before;
    bool isPerfect;
    const char* medal;
    bool isNew;
  } cases[] = {{0, false, "medal_2x", true},
               {3, true, "medal_2", true},
               {3, false, "medal_2x", false},
               {6, true, "medal_2", false}};
  HudStage stage;
  for (const auto& [before, isPerfect, medal, isNew] : cases) {
    SCOPED_TRACE(Format("{0} {1}", before, isPerfect));
    UIManager::OpenView<LevelPassPanel>(
        {.Level = 104, .Mode = LevelMode::Normal, .IsPerfect = isPerfect, .Candy = 4, .lastCandy = before});
    // The way on is still closed while the screen plays. The medal and the candies are read only
    // after 3 seconds, when they have arrived.
    EXPECT_FALSE(stage.Part(UIViewName::LevelPassPanel, "Continue").IsActive());
    stage.Run(3);
    EXPECT_EQ(stage.Part(UIViewName::LevelPassPanel, "FinishRoot/Finish/Medal").Get<Image>()->GetSprite(),
              UISpriteResources::LoadSprite("Medals", medal));
    EXPECT_EQ(
        stage.Part(UIViewName::LevelPassPanel, "FinishRoot/Finish/Medal/bg").Get<WidgetGroup>()->Alpha(),
        isNew ? 1 : 0);
    // With 4 candies the fourth is lit and the fifth is not, which pins the count from both sides.
    EXPECT_TRUE(stage.Part(UIViewName::LevelPassPanel, "Candies/4/Candy").IsActive());
    EXPECT_FALSE(stage.Part(UIViewName::LevelPassPanel, "Candies/5/Candy").IsActive());
    // Closes the panel, so that the next case does not read the parts of this one.
    stage.Click({960, 540});
    EXPECT_FALSE(stage.Open(UIViewName::LevelPassPanel));
  }
}

TEST(Settlement, WritesAllScoresAlikeAndStaysInTheMiddleWhereThereIsNoLeaderboard) {
  HudStage stage;
  // The numbers belong together: 1143 earned earlier plus 1756 coins left make the score of 2899.
  SettlementResult result{.LeftCoins = 1756, .EarlierScore = 1143, .Score = 2899};
  stage.flags.insert(LevelLogicAttribute::IsOver);
  stage.objects[LevelLogicAttribute::SettlementResult] = &result;
  LevelManager::Instance().LevelID = 404;
  UIManager::OpenView<SettlementPanel_Mobile>({});
  const auto part = [&](const std::string& path) -> SceneObject& {
    return stage.Part(UIViewName::SettlementPanel_Mobile, "Root/" + path);
  };
  const Text& score = *part("LeftRoot/ScoreRoot/Score").Get<Text>();
  // 160 steps of 0.05 seconds watch the counting for 8 seconds. The comma must be the second
  // character at each step, as in "2,899"; a number below 1,000 or one without grouping would fail
  // at once.
  for (int i = 0; i < 160; ++i) {
    stage.Run(0.05f);
    EXPECT_EQ(score.GetText().find(','), 1u) << score.GetText();  // also while it is counted up
  }
  EXPECT_EQ(score.GetText(), "2,899");
  EXPECT_EQ(part("LeftRoot/ScoreRoot/Coin/Score").Get<Text>()->GetText(), "1,756");
  EXPECT_EQ(part("LeftRoot/ScoreRoot/Earlier").Get<Text>()->GetText(),
            I18NVM::TextOf("Settlement_Earlier", "1,143"));
  // Level 404 has no leaderboard: the right half is transparent, and the left half sits at x = 0
  // instead of making room for it.
  EXPECT_EQ(part("LeftRoot").GetTransform().LocalPosition().x, 0);
  EXPECT_EQ(part("RightRoot").Get<WidgetGroup>()->Alpha(), 0);
  EXPECT_EQ(part("LevelRoot").Get<WidgetGroup>()->Alpha(), 1);
}

TEST(NewTraps, AreShownOneAfterAnotherAndNotTappedAwayEarly) {
  HudStage stage;
  const auto show = [](int id, Action next) {
    UIManager::OpenView<GamingNewTrapPanel>({.ID = id, .OnCompleted = std::move(next)});
  };
  // The second panel is opened by the first one's OnCompleted, so its name can be read only if the
  // first was really completed. The last panel gets no callback and has to close without one.
  show(HudStage::kSpike, [&] { show(HudStage::kBoard, nullptr); });
  for (const char* name : {"Trap_Name_1", "Trap_Name_3"}) {
    // This tap comes right after the panel has opened and must be ignored, as the name read next
    // shows. Only the tap after 2.5 seconds leads on.
    stage.Click({960, 540});
    EXPECT_EQ(stage.TextOf(UIViewName::GamingNewTrapPanel, "BG/Name/TrapName"), I18NVM::TextOf(name));
    stage.Run(2.5);
    stage.Click({960, 540});
  }
  EXPECT_FALSE(stage.Open(UIViewName::GamingNewTrapPanel));
}
