/*
 * Plays several accounts, one after another, against a test server and follows their scores from
 * the upload to the widget that shows them. The server ranks what is uploaded,
 * LeaderboardDataCache keeps downloaded boards, SelfScoreRecord holds the account's own places
 * with trophies and cups, and RankOnLevelInfo draws them. BoardStage sets these up and logs a new
 * account in, which has to happen before any upload counts. The last tests read a challenge's
 * configuration with DareManager and split a text into typing steps with DareOverShow.
 */
#include "challenge/DareManager.h"
#include "challenge/LeaderboardDataCache.h"
#include "challenge/SelfScoreRecord.h"
#include "challenge/ranks/RankOnLevelInfo.h"
#include "challenge/screens/DareOverShow.h"
#include "core/EventManager_.h"
#include "core/TimeManager.h"
#include "core/events/ArchiveEvent.h"
#include "savedata/LevelData.h"
#include "tests/online/OnlineStage.h"

namespace game {

namespace {

// The server lives as long as the stage while the accounts come and go, so scores of earlier
// accounts stay on the boards for later ones to be ranked against.
struct BoardStage : OnlineStage {
  BoardStage() {
    // Season 1, the same number that the tests pass to SelfScoreRecord.
    TarnwickLeaderboard::UseImplementation<TarnwickLeaderboard_ServerImpl>().Init(1);
    TimeManager::Instance().Init();
    LeaderboardDataCache::Instance().Init();
    Newcomer();
  }
  // Leaves the current account, if there is one, and logs in as another that has no scores. The
  // step afterwards lets the game take in the login.
  void Newcomer() {
    if (AccountManager::Instance().IsLogin) AccountManager::Instance().Logout();
    Await(AccountManager::Instance().FastLogin(true));
    Step();
  }
  static TarnwickLeaderboard& Boards() { return TarnwickLeaderboard::Instance(); }
  // Gives the account's rank after the upload. It throws when the upload is refused, so a test of
  // refusals calls the board itself.
  int Upload(int level, LevelMode mode, int score) {
    return Await(Boards().UploadLevelScore(level, mode, score, 5)).value().rank;
  }
  std::vector<int> Scores(int level, LevelMode mode) {
    std::vector<int> scores;
    const auto board = Await(Boards().DownloadLevelLeaderboardScores(level, mode, 1, 10));
    for (const auto& entry : board.value()) scores.push_back(entry.score);
    return scores;
  }
};

TEST(Leaderboards, RankThreeAccountsAndSurviveTheServersRestart) {
  BoardStage stage;
  EXPECT_EQ(stage.Upload(104, LevelMode::Easy, 500), 1);
  stage.Upload(105, LevelMode::Easy, 1000);
  stage.Newcomer();
  // Easy and Normal share one board: 900 on Normal takes the first place from 500 on Easy. Hard
  // has its own, where 20 is enough to lead.
  EXPECT_EQ(stage.Upload(104, LevelMode::Normal, 900), 1);
  stage.Newcomer();
  EXPECT_EQ(stage.Upload(104, LevelMode::Easy, 100), 3);
  EXPECT_EQ(stage.Upload(104, LevelMode::Normal, 700), 2);
  EXPECT_EQ(stage.Upload(104, LevelMode::Normal, 50), 2) << "the best one stays";
  EXPECT_EQ(stage.Upload(104, LevelMode::Hard, 20), 1);

  // Starts the server anew, so what is read from here on must have been stored by the old one.
  stage.StartServer();
  EXPECT_EQ(stage.Scores(104, LevelMode::Easy), (std::vector{900, 700, 500}));
  EXPECT_EQ(stage.Scores(104, LevelMode::Hard), std::vector{20});
  // Level 0 is the board of totals over levels and boards: 500 + 1000, 900, and 700 + 20.
  EXPECT_EQ(stage.Scores(0, LevelMode::Easy), (std::vector{1500, 900, 720}));
  EXPECT_EQ(stage.Scores(106, LevelMode::Easy), std::vector<int>());

  SelfScoreRecord& own = SelfScoreRecord::Instance();
  // The record loads the scores of whoever is logged in, here the third account, and is filled
  // only some steps after the event.
  EventManager_::Instance().DispatchEvent<ArchiveEvent::Load>();
  ASSERT_TRUE(stage.RunUntil([&] { return own.IsInit; }));
  // The last argument is true for the board of Easy and Normal and false for Hard.
  // RankOnLevelInfo's parameter below means the opposite: there true is Hard.
  EXPECT_EQ(own.GetLevelEntryData(1, 104, true)->globalRank, 2);
  EXPECT_EQ(own.GetLevelEntryData(1, 104, true)->levelMode, LevelMode::Normal);
  EXPECT_EQ(own.GetLevelEntryData(1, 104, false)->score, 20);
  EXPECT_EQ(own.GetGlobalEntryData(1)->globalRank, 3);
  // One trophy for the second place on Easy and Normal and one for the first on Hard.
  EXPECT_EQ(own.GetTrophyCount(1), 2);
  const auto unplayed = stage.Await(own.GetLevelEntryDataAutoRefresh(1, 106, true));
  // A level without a score still yields an entry to look at, but one that is neither valid nor
  // ranked.
  EXPECT_FALSE(unplayed->IsValid() || unplayed->globalRank != 0);

  // The share is cut, not rounded: two of three is 66.7 and shows as 66. The only player on a
  // board is told 1%, not 100%.
  const struct {
    RankOnLevelInfo::Params board;
    const char *place, *score;
  } cases[] = {{{104, false}, "Your place: top 66%", "700"},  // the second of three
               {{104, true}, "Your place: top 1%", "20"},     // alone
               {{105, false}, "Your place: top -%", "0"}};    // without a score, below somebody else's
  for (const auto& [board, place, score] : cases) {
    const IUIView* widget =
        UIManager::OpenView<RankOnLevelInfo>(board, {.parent = &SceneObject::Create("Root").GetTransform()});
    // The widget opens before its data has come, so its texts are read a little later.
    stage.Run(0.2);
    EXPECT_EQ(widget->Get<Text>("Bg/Root/Percentage")->GetText(), place);
    EXPECT_EQ(widget->Get<Text>("Bg/Root/SelfRankRoot/SelfRankItem/Score")->GetText(), score) << place;
  }
  EXPECT_EQ(own.GetTrophyCount(1), 2) << "a look earns none";
}

TEST(Leaderboards, TheChallengesOneBeginsAnewEachDay) {
  BoardStage stage;
  // Uploads, then reads the account's own line of the board, which keeps the day's best: 100 after
  // 200 still shows 200.
  const auto upload = [&](int score) {
    EXPECT_TRUE(stage.Await(stage.Boards().UploadDareScore(score, false)));
    const auto board = stage.Await(stage.Boards().DownloadDareLeaderboardScores({1, 10}, false)).value();
    return std::pair(board.self.rank, board.self.score);
  };
  EXPECT_EQ(upload(500), std::pair(1, 500));
  stage.Newcomer();
  EXPECT_EQ(upload(200), std::pair(2, 200));
  EXPECT_EQ(upload(100), std::pair(2, 200));
  // A day later the 500 and the 200 are gone, and the same 100 that changed nothing before comes
  // first.
  stage.server->ShiftClock(24 * 3600);
  EXPECT_EQ(upload(100), std::pair(1, 100));
}

TEST(Leaderboards, TakeNoScoreWithoutALogin) {
  BoardStage stage;
  AccountManager::Instance().Logout();
  EXPECT_FALSE(stage.Await(stage.Boards().UploadLevelScore(104, LevelMode::Easy, 500, 5)));
  // The result is left unchecked here; what counts is that the board, read after a new login, is
  // empty.
  stage.Await(stage.Boards().UploadDareScore(500, false));
  stage.Newcomer();
  EXPECT_TRUE(stage.Scores(104, LevelMode::Easy).empty());
  EXPECT_TRUE(
      stage.Await(stage.Boards().DownloadDareLeaderboardScores({1, 10}, false)).value().entries.empty());
}

TEST(Leaderboards, GiveTrophiesAndCupsByRank) {
  BoardStage stage;
  SelfScoreRecord& own = SelfScoreRecord::Instance();
  // Trophies go to ranks up to 50. Cup 1 reaches to rank 100, cup 2 to 500, and cup 3 covers the
  // rest and rank 0, which is no place at all.
  const struct {
    int rank, trophies, cup;
  } cases[] = {{50, 1, 1},  {51, 0, 1},  {101, 0, 2},  {100, 0, 1},
               {500, 0, 2}, {501, 0, 3}, {1001, 0, 3}, {0, 0, 3}};
  for (const auto [rank, trophies, cup] : cases) {
    // All cases write to the same level, so only the change is compared. After rank 50 has earned
    // the trophy, rank 51 neither adds one nor takes it away, while the cup follows the latest
    // rank.
    const int before = own.GetTrophyCount(1);
    own.UpdateLevelEntryData(1, 201, true, true, TarnwickLeaderboard::Entry{.rank = rank, .details = {0, 6}},
                             0);
    EXPECT_EQ(own.GetTrophyCount(1) - before, trophies) << rank;
    EXPECT_EQ(GameDataTool::GetCupIndex(201, false), cup) << rank;
  }
}

TEST(Leaderboards, AreServedFromTheCacheAndKeptWhenAnAnswerIsBad) {
  BoardStage stage;
  const auto load = [&](bool force) {
    return stage.Await(LeaderboardDataCache::Instance().GetLevelLeaderboardData(104, true, true, force));
  };
  const auto best = [&](bool force) { return load(force)->entries.value().at(0)->score; };
  stage.Upload(104, LevelMode::Easy, 500);
  EXPECT_EQ(best(false), 500);
  stage.Upload(104, LevelMode::Easy, 600);
  // The 600 is on the server already, but without force the cached board is served.
  EXPECT_EQ(best(false), 500);
  // Replies without usable entries: no JSON, no data, no list in it, and a number in the list's
  // place. Even a forced load then gives the old board.
  for (const char* answer : {"<html>", "{}", R"({"code":200,"data":{}})", R"({"data":{"entries":7}})"}) {
    stage.server->Disturb("GetLevelRankDataRequest", {.body = answer});
    EXPECT_EQ(best(true), 500) << answer;
  }
  // Here the list is fine but its entry lacks the score and the rest. That is thrown to the
  // caller, and the next forced load gets the true board with 600.
  stage.server->Disturb("GetLevelRankDataRequest", {.body = R"({"data":{"entries":[{"avatar":"cat"}]}})"});
  EXPECT_THROW(load(true), std::runtime_error);
  EXPECT_EQ(best(true), 600);
  EXPECT_FALSE(stage.Await(LeaderboardDataCache::Instance().GetLevelLeaderboardData(999, true, true, true)));
  stage.TakeLog();
}

TEST(Leaderboards, DropWhatWasMeantForTheAccountBefore) {
  BoardStage stage;
  stage.Upload(201, LevelMode::Easy, 500);
  SelfScoreRecord::Instance().Init();
  // Init has sent its requests for the old uid. Their answers arrive under another one and must be
  // dropped; the uid is then put back so that the checks ask for the right account.
  ++AccountManager::Instance().m_uid;
  stage.Run(0.2);
  --AccountManager::Instance().m_uid;
  EXPECT_EQ(GameDataTool::GetCupIndex(201, false), 0);
  EXPECT_TRUE(SelfScoreRecord::Instance().GetLevelEntryData(1, 201, true)->IsEmpty);
}

TEST(DareManager, ReadsAChallengeAndKeepsItWhenTheNextIsBad) {
  BoardStage stage;
  DareManager& dare = DareManager::Instance();
  // Answers the next request with the given text and tells whether the manager took it.
  const auto download = [&](std::string answer) {
    stage.server->Disturb("ChallengeConfigDataRequest", {.body = answer});
    return stage.Await(dare.DownloadDareInfoAsync());
  };
  // Each list holds something unreadable that must be skipped alone: a trap with three numbers
  // instead of four, and a score for round "x". Round 3 is named twice, and the later 800 counts.
  const LevelBasicConfigResp rules{.startCoins = 9,
                                   .propPresetTraps = {"1*4*7*90", "1*4*7"},
                                   .specialRoundScore = {"3*500", "x*1", "3*800"}};
  // Empty rounds and round "x" are passed over. Round 3 asks for the unknown enemy 777 and is
  // dropped with a log entry, so the enemies are 1, 2 and 3 from the first round and 5 from the
  // last.
  ASSERT_TRUE(download(ToJson(ChallengeConfigDataResponse{
      .code = 200,
      .data = {.map_info = "3_0_0",
               .enemy = "1,20,1*3+2*1&3*2,1.5,,False,False##x,1,4*1#2,1,#3,1,777*1#5,1,5*1",
               .card_list = {0, 5},
               .level_config = ToJson(rules)}})));
  // The last two name another map in part of a reply that fails elsewhere. Nothing of it may be
  // taken over, so the map is still 3_0_0 below.
  for (const char* answer : {"<html>", R"({"code":200})", R"({"code":500,"data":{"map_info":"2_0_0"}})",
                             R"({"code":200,"data":{"map_info":"2_0_0","level_config":"{"}})"})
    EXPECT_FALSE(download(answer)) << answer;

  EXPECT_EQ(dare.GetTerrain(), "3_0_0");
  EXPECT_EQ(dare.GetCards(), (std::vector{101, 106}));
  EXPECT_EQ(dare.GetEnemyList(), (std::set{1, 2, 3, 5}));
  EXPECT_EQ(dare.GetScoreOffset(3), 800);
  EXPECT_EQ(dare.GetScoreOffset(1), 0);
  ASSERT_EQ(dare.GetPropPresetTraps().size(), 1u);
  EXPECT_EQ(dare.GetPropPresetTraps()[0].PositionZ, 7);
  LevelBaseConfig numbers;
  EXPECT_EQ(dare.SetBaseConfig(numbers).StartCoins, 400) << "without candy no number counts";
  EXPECT_TRUE(stage.Logged("Round 3 is left out"));
  stage.TakeLog();
}

TEST(DareOverShow, TypesTagsAndWideLettersAtOnce) {
  // Steps are byte offsets into the text. After "a" at 1, "bc" comes whole with its tags (11 + 2 +
  // 8 bytes, to 22), the wide letter's three bytes end at 25, and the sprite's ten at 35.
  EXPECT_EQ(DareOverShow::TypingSteps("a<color=red>bc</color>糖<sprite=1>"),
            (std::vector<size_t>{1, 22, 25, 35}));
}

}  // namespace

}  // namespace game
