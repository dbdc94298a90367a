// The panel over a level, and what it opens.
#include "config/GlobalSetting.h"
#include "tests/ui/ingame/HudStage.h"
#include "ui/ingame/ScreenMargins.h"
#include "ui/ingame/hud/NextWaveTipIcon.h"
#include "ui/ingame/trapinfo/TrapInfoDetailView.h"

using namespace game;

TEST(Hud, SpeedAndPauseOutlastATrapInHand) {
  HudStage stage;
  GamingPanel& hud = stage.OpenHud();
  const TimeManager& time = TimeManager::Instance();
  hud.OnAccelerateBtnClick();
  hud.CreateTrap(HudStage::kSpike, false);
  // With a trap in hand the game runs at the plain scale, and this second click doesn't undo the
  // first: once the trap's view is closed, the faster scale is back.
  hud.OnAccelerateBtnClick();
  EXPECT_EQ(time.ScaleFactor(), GlobalSetting::Get().TimeScale);
  UIManager::CloseView(UIViewName::TrapControl);
  EXPECT_EQ(time.ScaleFactor(), GlobalSetting::Get().AccTimeScale);

  // The same button pauses and resumes, so the first click sets the flag and the second clears it.
  for (const bool isPaused : {true, false}) {
    stage.Click(UIViewName::GamingPanel, "UpBar/OperatorGroup/Button-Pause");
    EXPECT_EQ(LevelManager::Instance().IsWorkingPauseFlag("Gaming"), isPaused);
  }
}

TEST(Hud, ComesBackToItsPlaceAlsoInTheMiddleOfHiding) {
  HudStage stage;
  GamingPanel& hud = stage.OpenHud();
  const Vec2 home = stage.OnCard(HudStage::kSpike);
  // After 0.1 seconds the panel is still on its way out, after 1.0 it has left. In both cases it
  // must return to the place measured at the start, not to wherever it was when Show was called.
  for (const double away : {0.1, 1.0}) {
    hud.Hide();
    stage.Run(away);
    hud.Show();
    stage.Run(0.5);
    ASSERT_TRUE(hud.Owner().IsActive());
    EXPECT_EQ(stage.OnCard(HudStage::kSpike), home);
  }
}

TEST(Hud, CoinsCountWhenTheyArriveAndOnlyInTheirLevel) {
  HudStage stage;
  stage.OpenHud();
  auto& bus = EventManager_::Instance();
  for (const int reward : {4, 30}) {
    const int before = stage.Level().Coins();
    // The reward travels over the screen first. After 0.4 seconds the level's coins are unchanged,
    // and two seconds later the whole reward has been added, for a small sum as for a larger one.
    bus.DispatchEvent(LevelLogicEvent::OnJumpWaitToWave{.coinReward = reward});
    stage.Run(0.4);
    EXPECT_EQ(stage.Level().Coins(), before);
    stage.Run(2);
    EXPECT_EQ(stage.Level().Coins(), before + reward);
  }
  bus.DispatchEvent(LevelLogicEvent::OnJumpWaitToWave{.coinReward = 30});
  // Closes the panel while coins are still on their way. They must not be paid into the panel
  // opened next, so the total is 500 + 4 + 30 = 534 and not 564.
  UIManager::CloseView(UIViewName::GamingPanel);
  stage.OpenHud();
  stage.Run(2);
  EXPECT_EQ(stage.Level().Coins(), 534);
}

TEST(Hud, ExplainsItsCountersOnTheScreenWhileTheyArePressed) {
  HudStage stage;
  const LevelPassSetting rules{.FailCondition = GameFailCondition::LoseCandy};
  stage.objects[LevelLogicAttribute::LevelPassSetting] = &rules;
  stage.OpenHud();
  for (const char* counter : {"LeftBar/Coins", "UpBar/Rounds", "UpBar/Health"}) {
    SCOPED_TRACE(counter);
    stage.Press(stage.On(stage.Part(UIViewName::GamingPanel, counter)));
    // The button is held for a second, since the tip answers to a long press and not to a click.
    stage.Run(1);
    const UIRect& tip = *stage.Part(UIViewName::LongPressTipView, "Tip/TextLabel").Get<UIRect>();
    const Rect room = tip.LocalRect();
    // Two opposite corners are enough: the tip is an upright rectangle, so if both lie on the
    // screen, the rest does too.
    for (const Vec2 corner : {Vec2{room.x, room.y}, {room.x + room.width, room.y + room.height}})
      EXPECT_TRUE((Rect{0, 0, 1920, 1080}.Contains(Canvas::LocalToScreen(tip, corner))));
    stage.Release();
    stage.Run(0.3);
    EXPECT_FALSE(stage.Open(UIViewName::LongPressTipView));
  }
}

TEST(Hud, ExplainsTheCrowdWhileThePointerRestsOnItsCount) {
  HudStage stage;
  const LevelPassSetting crowd{.FailCondition = GameFailCondition::EnemyCountLimit};
  stage.objects[LevelLogicAttribute::LevelPassSetting] = &crowd;
  stage.OpenHud();
  // Pointing is enough here; no button is pressed. The tip goes once the pointer has moved to the
  // middle of the screen.
  stage.Point(stage.On(stage.Part(UIViewName::GamingPanel, "UpBar/EnemyCount")));
  EXPECT_TRUE(stage.Open(UIViewName::Tips));
  stage.Point({960, 540});
  stage.Run(0.5);
  EXPECT_FALSE(stage.Open(UIViewName::Tips));
}

TEST(Hud, GivesATrapOneCardOnly) {
  HudStage stage;
  stage.OpenHud({.trapIDs = {HudStage::kSpike}});
  // The spike has a card from the start and the board is announced twice, so three events add one
  // card and two are shown.
  for (const int id : {HudStage::kSpike, HudStage::kBoard, HudStage::kBoard})
    EventManager_::Instance().DispatchEvent(LevelLogicEvent::AddHoldTrap{.trapID = id});
  EXPECT_EQ(stage.Cards().size(), 2u);
}

TEST(Hud, TheHeadShakesWhileThereAreTooManyThieves) {
  HudStage stage;
  const LevelPassSetting crowd{.FailCondition = GameFailCondition::EnemyCountLimit};
  stage.objects[LevelLogicAttribute::LevelPassSetting] = &crowd;
  stage.numbers[LevelLogicAttribute::EnemyCountLimit] = 5;
  stage.OpenHud();
  const Transform& head = stage.Part(UIViewName::GamingPanel, "UpBar/EnemyCount/Head").GetTransform();
  const Vec3 rest = head.LocalPosition();
  // The limit is 5, and reaching it is already too many: the head shakes at 5 and rests again at
  // 4.
  for (const int count : {5, 4}) {
    // The event carries no number, so the count has to be in place before it is sent; the panel
    // asks for it.
    stage.numbers[LevelLogicAttribute::EnemyTotalCount] = count;
    EventManager_::Instance().DispatchEvent(LevelLogicEvent::EnemyTotalCountChanged{});
    stage.Run(0.3);
    EXPECT_EQ(Distance(head.LocalPosition(), rest) > 0.01f, count == 5);
  }
}

TEST(NextWave, WarnsOfEachKindOnceAndCallsTheWave) {
  HudStage stage;
  auto& bus = EventManager_::Instance();
  using Question = LevelLogicEvent::GetCurrentRoundGenerateEnemy;
  bus.AddUniqueEventListener<Question>([](const Question&) {
    // The three entries lead to just two warnings, of types 1 and 3, so a wave with several
    // entries doesn't bring one icon for each.
    return Question::Result{{{3, 2}, {17, 1}, {1, 9}}};
  });
  int calls = 0;
  bus.AddEventListener<LevelLogicEvent::GotoNextRound>([&] { ++calls; });
  const BossCommonConfig boss{.BossID = 40, .DisplayRound = 2};
  stage.objects[LevelLogicAttribute::BossConfig] = &boss;
  stage.numbers[LevelLogicAttribute::CurrentRound] = 2;
  // Set before the panel opens, as are the round and the boss, so that the button and its warnings
  // find them.
  stage.flags.insert(LevelLogicAttribute::IsInGenerateInterval);
  stage.OpenHud();

  std::vector<int> warnings;
  for (const NextWaveTipIcon* icon : FindComponents<NextWaveTipIcon>())
    warnings.push_back(icon->UIParameters().type);
  EXPECT_EQ(warnings, (std::vector{1, 3}));
  stage.Click(UIViewName::NextWave, "Root/NextWaveBtn");
  // Once the level is over the button does nothing: two clicks lead to one call.
  stage.flags.insert(LevelLogicAttribute::IsOver);
  stage.Click(UIViewName::NextWave, "Root/NextWaveBtn");
  EXPECT_EQ(calls, 1);
}

TEST(ScreenMargins, AskForJustTheWayBeyondThem) {
  HudStage stage;
  const Camera& camera = *Camera::Main();
  const auto offsetAt = [&](float x, float y) {
    // The depth of 9 is the camera's height, so the points lie on the ground of the map.
    return ScreenMargins().OffsetFor(camera.ViewportToWorld({x, y, 9}));
  };
  EXPECT_EQ(offsetAt(0.7f, 0.4f), Vec3());
  // Twice the reach is the full height of the view at that depth. From 0.9 the way back to the
  // margin is a tenth of it, which puts the upper margin at 0.8. The camera looks down, so up on
  // the screen is z on the map.
  EXPECT_NEAR(offsetAt(0.5f, 0.9f).z, 0.1f * 2 * camera.Reach(9).y, 0.01);
  // The left side works the same way with the other sign: 0.1 lies a tenth of the width outside
  // the margin at 0.2.
  EXPECT_NEAR(offsetAt(0.1f, 0.5f).x, -0.1f * 2 * camera.Reach(9).x, 0.01);
}

TEST(TrapDetails, BeginAtTheTrapsLevelAndShowSharesAsPercents) {
  HudStage stage;
  UIManager::OpenView<TrapInfoDetailView>(
      {.trapBaseID = HudStage::kSpike, .type = TrapDetailType::Damage, .currentLevel = 2},
      {.parent = &stage.OpenHud().GetTransform()});
  std::vector<std::string> shown;
  // Only active children are collected, in their order. The trap is at level 2, so the list starts
  // there, and nothing for level 1 is shown.
  for (const Transform* part :
       stage.Part(UIViewName::TrapInfoDetailView, "Group/Datas").GetTransform().Children())
    if (part->Owner().IsActive()) shown.push_back(part->Owner().Name());
  EXPECT_THAT(shown,
              testing::ElementsAre("Text (TMP)-Level2", "2>3", "Text (TMP)-Level3", "Text (TMP)-Additional"));
  // A single share becomes a percentage, 0.25 giving 25. Two values joined by a bar are split and
  // stay as written.
  EXPECT_THAT(TrapInfoDetailVM::ShowTextModifyMap(TrapDetailType::Decelerate, "0.25"),
              testing::ElementsAre("25"));
  EXPECT_THAT(TrapInfoDetailVM::ShowTextModifyMap(TrapDetailType::Decelerate, "0.25|3"),
              testing::ElementsAre("0.25", "3"));
}
