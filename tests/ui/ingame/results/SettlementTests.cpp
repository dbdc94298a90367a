// The screens around a level, in the whole game and with its server.
#include "config/TrapShopTables.h"
#include "core/events/TrapEvent.h"
#include "engine/interface/WidgetGroup.h"
#include "tests/analytics/publisher/ScriptedAds.h"
#include "tests/level/RunStage.h"
#include "traplab/selection/TrapPackTryUseView.h"
#include "ui/UISpriteResources.h"
#include "ui/ingame/results/RankItem.h"

using namespace game;

TEST(Settlement, PutsEachScoreOnItsBoardAndStampsItsCup) {
  RunStage stage;
  stage.ShortenWaves();
  for (const int level : {104, 302}) {  // which has two stages
    SCOPED_TRACE(level);
    stage.Play(Format("level {0}", level));
    ASSERT_TRUE(stage.DefendUntil([&] { return stage.FindOpen("LevelPassPanel"); }, 300));
    stage.Press("LevelPassPanel/Continue/Button");
    stage.Play("wait-for widget SettlementPanel_Mobile/Root/Continue/Button 20 GamingNewTrapPanel/Mask");

    const IUIView& panel = *stage.FindOpen("SettlementPanel_Mobile");
    const int score = GlobalInfos::Get<SettlementResult*>(LevelLogicAttribute::SettlementResult)->Score;
    EXPECT_EQ(panel.Get<Text>("Root/LeftRoot/ScoreRoot/Score")->GetText(), ToText(score));
    for (const std::string row : {"List", "SelfRank"}) {
      const std::string path = "Root/RightRoot/Root/" + row + "/RankItem/Text (TMP)_";
      EXPECT_EQ(panel.Get<Text>(path + "Rank")->GetText(), "1");
      EXPECT_EQ(panel.Get<Text>(path + "Score")->GetText(), Format("{0:N0}", score));
    }
    EXPECT_FALSE(panel.Get<SceneObject>("Root/RightRoot/Root/SelfRank/RankItem/RankUp")->IsActive());
    const std::string cup = "Root/LeftRoot/ScoreRoot/Cup";
    EXPECT_EQ(panel.Get<Image>(cup)->GetSprite(), UISpriteResources::LoadSprite("Cups", "cup_1"));
    EXPECT_EQ(panel.Get<WidgetGroup>(cup)->Alpha(), 1);
    EXPECT_EQ(panel.Get<WidgetGroup>(cup + "/new")->Alpha(), 1);
    EXPECT_EQ(GameDataTool::GetCupIndex(level, false), 1);
  }
}

TEST(TrapPackTrial, LendsWhatThePlayerLacksToWhoIsStuck) {
  RunStage stage;
  ScriptedAds& ads = ScriptedAds::Start();
  stage.Change<TrapLabSellPackConfigTable>([](auto& pack) { pack.Trap = {1, 4}; });
  stage.Play("give passed 105\nlevel 104\nanswer off");
  const auto offer = [](int replays) {
    return UIManager::OpenView(
        "TrapPackTryUseView", TrapPackTryUseView::Params{.isFirstOpenInLevel = true, .replayTimes = replays});
  };
  EXPECT_FALSE(offer(0).IsOpen());

  std::vector<int> lent;
  EventManager_::Instance().AddEventListener<TrapEvent::TryUseTraps>(
      [&](const TrapEvent::TryUseTraps& event) { lent = event.trapIDs; });
  const OpenedView view = offer(1);
  stage.Press("TrapPackTryUseView/FreeTry");
  ads.Watch();
  stage.Run(1);
  EXPECT_EQ(lent, std::vector{4});
  EXPECT_FALSE(view.IsOpen());
}
