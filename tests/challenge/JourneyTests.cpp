// The challenge and the boards as players meet them: the whole game by pointer, and a server whose clock,
// answers and life the tests decide.
#include "challenge/DareManager.h"
#include "core/UIViewName.h"
#include "online/AccountManager.h"
#include "tests/level/RunStage.h"
#include "tests/online/SwitchDevice.h"

namespace game {

namespace {

// A widget path is the view's name, a slash, then the path under its transform. kRows ends in a
// slash so that "#1", "#2" and so on can follow and pick a row counted from one.
const std::string kDareBoard = "DareLevelInfoPanel/Bg/Left/DareRankOnLevelInfo/Bg";
const std::string kLevelBoard = "LevelInfoPanelV2/Left/RankOnLevelInfo/Bg";
const std::string kRows = "/List/Viewport/Content/ItemGroup/";

// Of level 104, however many levels stand before it.
int PlaceInChapter() { return CfgManager::GetTable<LevelInfoTable>().GetRecord(104)->ChapterAndLevel.y; }

// Walks through the game's views the way a player would. The helpers build on one another and each
// starts where another ends: ReachChallenge, OpenChallenge, StartRun, WatchEnd, LeaveSettlement
// for the challenge, and GoToGlobe, OpenSeasonBoard, OpenLevelInfo for the boards.
struct Journey : RunStage {
  // Whatever the globe has to announce is left out.
  void GoToGlobe() {
    Play("scene LevelSelectingScene\nwait-for view MainMenuView 30");
    // Announcements may come up late or one after another, so they are closed every half second
    // for six seconds rather than once.
    for (int i = 0; i < 12; ++i) {
      Run(0.5);
      for (const char* news : {UIViewName::UnlockNewChapterView, UIViewName::NewPlayerRewardsView,
                               UIViewName::UnlockNewModeView, UIViewName::NewMedalPanel,
                               UIViewName::NewTrapBoxView, UIViewName::CommentBox, UIViewName::CommentView})
        UIManager::CloseView(news);
    }
  }
  // The levels and the item are given before the globe is loaded, so that its scene starts with
  // them already there.
  void ReachChallenge() {
    Play("give passed 108\nset item 1002 1000");
    GameDataTool::SetFirstNameChangeSymbol(true);
    GoToGlobe();
  }
  // The server's days end at midnight, and so do a day's runs and chests.
  void BeginAtNoon() {
    constexpr int64_t kDay = 24 * 3600;
    // A reference, so that the wait below sees the clock move; noon is worked out once and stays.
    const int64_t& now = ServerManager::Instance().ServerTimestamp;
    // The noon of the next day: at 5:00 of day 10 this is day 10 at 0:00 plus 36 hours, day 11 at
    // 12:00. The shift is thus more than 12 and at most 36 hours and never goes backwards.
    const int64_t noon = now - now % kDay + kDay * 3 / 2;
    server->ShiftClock(static_cast<int>(noon - now));
    // The client learns of the new time only after a while. An hour of slack is enough to tell,
    // since the old time was at least twelve hours short of noon.
    ASSERT_TRUE(RunUntil([&] { return now > noon - 3600; }, 120));
  }
  void OpenChallenge() {
    Press("MainMenuView/ChallengeRoot/ChallengeEnterView");
    Run(1);
  }
  // With five short waves and no cards, and up to the fourth of them.
  void StartRun() {
    // Needs a challenge that has already been downloaded, so OpenChallenge comes first. The waves
    // are replaced before the start button is pressed, for the run to begin with them. Rounds are
    // parted by "#" and begin with their number.
    DareManager::DareInfo& challenge = DareManager::Instance().Info.value();
    challenge.enemy = "1,1,1*2,0.2#2,1,1*2,0.2#3,1,1*2,0.2#4,1,1*2,0.2#5,1,1*2,0.2";
    challenge.cardAbilities.clear();
    Play("answer on");
    Press("DareLevelInfoPanel/Bg/Right/StartBtn");
    // The press only sets the loading off, so Logic is checked before the level is asked for its
    // round.
    ASSERT_TRUE(DefendUntil([] { return LevelManager::Instance().Logic && Level().CurrentRound == 4; }));
  }
  // Starts when the run is over, and ends with the settlement's button ready to be clicked by
  // LeaveSettlement. The level is still there then, so its score can be read in between.
  void WatchEnd() {
    Play("wait-for view DareOverShow 20\nwait 4\nclick DareOverShow/Mask");
    Play("wait-for widget DareSettlementPanel/Root/Continue/Button 15");
  }
  // Leads back to the challenge's panel, which may take a scene's loading; two more seconds let it
  // settle before its texts and positions are read.
  void LeaveSettlement() {
    Play(
        "click DareSettlementPanel/Root/Continue/Button\nwait-for widget DareLevelInfoPanel/BackBtn 30\nwait "
        "2");
  }
  void OpenSeasonBoard() {
    Press("MainMenuView/QuickStartRoot/QuickStartView/Start");
    Press("OverviewPanel/Rank");
    Run(0.5);
  }
  // From the season's board.
  void OpenLevelInfo() {
    Press("RankPanel_Mobile/CloseBtn");
    Press("OverviewPanel/Scale/Tab/Story1");
    // The first chapter in the list, then the level by its place in that chapter, both counted
    // from one.
    Press(Format("ChapterPage/Scroll View/Viewport/Content/#1/Root/#{0}/GoBg/GoLevel", PlaceInChapter()));
    Play("wait-for widget LevelInfoPanelV2/CloseBtn/Button 10\nwait 1");
  }

  // A failed expectation in a script throws. Here it becomes an ordinary test failure that names
  // the widget, and the journey goes on.
  void ExpectText(const std::string& widget, const std::string& text) {
    EXPECT_NO_THROW(Play(Format("expect text \"{0}\" \"{1}\"", widget, text))) << widget << ": " << text;
  }
  // By its view and the path in it.
  static bool IsShown(const std::string& widget) {
    const size_t slash = widget.find('/');
    const IUIView* view = FindOpen(widget.substr(0, slash));
    const Transform* part = view ? view->GetTransform().Find(widget.substr(slash + 1)) : nullptr;
    return part && part->Owner().IsActive();
  }
};

TEST(ChallengeJourney, IsLostRevivedAndSettledAndItsChestOpensTheNextDay) {
  Journey stage;
  // Comes before anything is played, so that the run, its score and the look at the board all fall
  // on one server day.
  stage.BeginAtNoon();
  stage.ReachChallenge();
  stage.OpenChallenge();
  stage.StartRun();
  // Taking all the health that is left loses the run at once. The first time, in round four, a
  // coin revives it; the second time, in round five, it is over.
  stage.LoseCandy(stage.Level().CurrentHealth);
  stage.Press("CandyLostPanel/Root/Coin");
  ASSERT_TRUE(stage.DefendUntil([&] { return stage.Level().IsGaming && stage.Level().CurrentRound == 5; }));
  stage.LoseCandy(stage.Level().CurrentHealth);
  stage.WatchEnd();
  // Read before the settlement is left, while the level still exists, and written with grouped
  // digits as the board shows it.
  const std::string score = Format("{0:N0}", stage.Level().Score);
  stage.LeaveSettlement();
  stage.ExpectText(kDareBoard + "/Root" + kRows + "#1/Score", score);
  EXPECT_TRUE(stage.IsShown(kDareBoard + "/Root/SelfScoreRoot"));
  EXPECT_FALSE(stage.FindOpen(UIViewName::OpenChestPanel));
  const IUIView& panel = *stage.FindOpen(UIViewName::DareLevelInfoPanel);
  EXPECT_NEAR(panel.Get<UIRect>("Bg/Right/Enemies/Viewport/Content")->AnchoredPosition().x, 0, 1)
      << "a list doesn't scroll while its popup grows";
  stage.Press("DareLevelInfoPanel/BackBtn");

  // Taken before the shift, as the client's clock follows only later.
  const int64_t tomorrow = ServerManager::Instance().ServerTimestamp + 24 * 3600;
  stage.server->ShiftClock(24 * 3600);
  ASSERT_TRUE(
      stage.RunUntil([=] { return ServerManager::Instance().ServerTimestamp > tomorrow - 3600; }, 120));
  stage.OpenChallenge();
  stage.Play("take-rewards");
  // The new day's board has no score of this player yet, though yesterday's had one.
  EXPECT_FALSE(stage.IsShown(kDareBoard + "/Root/SelfScoreRoot"));
  stage.Press("DareLevelInfoPanel/BackBtn");
  // Opened a second time to see that the chest taken a moment ago isn't offered again.
  stage.OpenChallenge();
  EXPECT_FALSE(stage.FindOpen(UIViewName::OpenChestPanel));
}

TEST(ChallengeJourney, ThreePlayersEachSeeTheirPlace) {
  struct Player {
    std::string device;
    int coins, rank;
  };
  // More coins at the start make for a higher score, so the ranks follow from the coins: 30000 is
  // first, 20000 second, 10000 third. They play in another order, so a board sorted by arrival
  // would fail.
  const Player players[] = {{"first", 20000, 2}, {"second", 10000, 3}, {"third", 30000, 1}};
  Journey stage;
  // Read before the first switch, so that every device starts from the same folder.
  const std::string home = Application::DataFolder();
  const auto turnTo = [&](const Player& player) {
    stage.UndoChanges();
    SwitchDevice(stage, home, player.device);
    // The same seed for everyone leaves the coins as what sets the scores apart.
    stage.Play("seed 7");
  };
  std::map<int, std::string> scores;  // by rank
  for (const Player& player : players) {
    turnTo(player);
    stage.ShortenWaves();
    stage.Play(Format("give passed 203\nlevel 104\ngive coins {0}", player.coins));
    ASSERT_TRUE(stage.DefendUntil([&] { return stage.FindOpen(UIViewName::LevelPassPanel); }, 300));
    stage.Play(
        "wait-for widget SettlementPanel_Mobile/Root/Continue/Button 40 LevelPassPanel/Continue/Button");
    scores[player.rank] = Format("{0:N0}", stage.Level().Score);
    // The second loop comes back to this device and needs the level passed and the account as they
    // are now.
    GameDataTool::Save(false);
  }

  // A loop of its own, since the places are final only when all three have played: the first
  // player leads until the third has uploaded.
  for (const Player& player : players) {
    SCOPED_TRACE(player.device);
    const std::string ownRank = ToText(player.rank);
    turnTo(player);
    stage.GoToGlobe();
    stage.OpenSeasonBoard();
    for (const auto& [rank, score] : scores) {
      const std::string row = Format("RankPanel_Mobile/Board{0}#{1}", kRows, rank);
      stage.ExpectText(row + "/Score", score);
      // Only the player's own name is known on this device, so the other rows are checked by score
      // alone.
      if (rank == player.rank) stage.ExpectText(row + "/Name", AccountManager::Instance().NickName);
    }
    stage.ExpectText("RankPanel_Mobile/Card/Rank/Score", ownRank);
    stage.ExpectText("RankPanel_Mobile/Card/Trophies/Score", "1");
    stage.Press("RankPanel_Mobile/Card/TrophyBtn");
    stage.Run(0.5);
    stage.ExpectText(
        Format("SelfRankInfoPanel/Background/Right/RankList/Viewport/Content/ItemGroup/#{0}/Rank",
               PlaceInChapter()),
        ownRank);
    stage.Press("SelfRankInfoPanel/Background/CloseBtn");

    stage.OpenLevelInfo();
    for (const auto& [rank, score] : scores)
      stage.ExpectText(Format("{0}/Root{1}#{2}/Score", kLevelBoard, kRows, rank), score);
    stage.ExpectText(kLevelBoard + "/Root/SelfRankRoot/SelfRankItem/Rank", ownRank);
    // Ranks up to 100 give cup 1, and all three players are within them.
    EXPECT_EQ(GameDataTool::GetCupIndex(104, false), 1);
  }
}

TEST(ChallengeJourney, GoesOnWhenTheServerTalksNonsenseOrIsGone) {
  Journey stage;
  stage.ReachChallenge();
  // One round over the three boards, from the main menu on. Each must say that it is offline or
  // still loading instead of showing rows.
  const auto lookAround = [&] {
    stage.OpenChallenge();
    EXPECT_TRUE(stage.IsShown("DareLevelInfoPanel/Bg/Right/OffLineText"));
    EXPECT_TRUE(stage.IsShown(kDareBoard + "/OffLineText"));
    // Either answer may be right, as a challenge read earlier outlives a bad reply; the button
    // only has to agree with the manager.
    EXPECT_EQ(stage.IsShown("DareLevelInfoPanel/Bg/Right/StartBtn"),
              DareManager::Instance().IsDareDataReady());
    stage.Press("DareLevelInfoPanel/BackBtn");
    stage.OpenSeasonBoard();
    EXPECT_TRUE(stage.IsShown("RankPanel_Mobile/Board/Loading"));
    stage.ExpectText("RankPanel_Mobile/Card/Rank/Score", "-");
    stage.OpenLevelInfo();
    EXPECT_TRUE(stage.IsShown(kLevelBoard + "/OffLineText"));
    stage.Press("LevelInfoPanelV2/CloseBtn/Button");
  };
  // No JSON at all, a well-formed refusal, and a reply that has the wrong types and breaks off
  // inside a list.
  for (const char* answer :
       {"<html>", R"({"code":500})", R"({"code":200,"data":{"map_info":7,"entries":[7)"}) {
    SCOPED_TRACE(answer);
    for (const char* request : {"ChallengeConfigDataRequest", "ChallengeDailyRankDataRequest",
                                "GetGlobalRankDataRequest", "GetLevelRankDataRequest"})
      stage.server->Disturb(request, {.body = answer});
    lookAround();
  }

  // The challenge is fetched while the server still lives. Only then is the server destroyed, so
  // the run starts, ends and is settled without one.
  stage.OpenChallenge();
  stage.server.reset();
  stage.StartRun();
  ASSERT_TRUE(stage.DefendUntil([&] { return stage.FindOpen(UIViewName::DareOverShow); }));
  stage.WatchEnd();
  EXPECT_TRUE(stage.IsShown("DareSettlementPanel/Root/RightRoot/Wait"));
  stage.LeaveSettlement();
  stage.Press("DareLevelInfoPanel/BackBtn");
  lookAround();
  // The failures above are expected and logged several times over. Each call that finds its
  // message takes it out, which is what ends the loop.
  while (stage.Logged("Fail to load ChallengeConfig.") || stage.Logged("获取数据失败！")) {
  }
}

TEST(ChallengeJourney, ANewSeasonIsAnnouncedOnce) {
  Journey stage;
  stage.GoToGlobe();
  GlobalInfos::Set(GameDataAttribute::CurrentSeason,
                   GlobalSetting::Get().CurrentSeason - 1);  // the last one seen
  // The first look at the board announces the season and notes it as seen, so the second look,
  // after closing and reopening, must stay quiet.
  stage.OpenSeasonBoard();
  stage.Play("wait-for view UnlockNewSeasonView 2\nwait 0.5\nkey Escape");
  stage.Press("RankPanel_Mobile/CloseBtn");
  stage.Press("OverviewPanel/Rank");
  stage.Run(1);
  EXPECT_FALSE(stage.FindOpen(UIViewName::UnlockNewSeasonView));
}

}  // namespace

}  // namespace game
