// A level is won: the last show, the result and what the player gets.
#include "config/CfgManager.h"
#include "config/FeatureTables.h"
#include "config/GlobalSetting.h"
#include "config/LevelTables.h"
#include "config/ROIGlobalConfig.h"
#include "config/RewardTables.h"
#include "core/EventIds.h"
#include "core/TimeManager.h"
#include "core/UIViewName.h"
#include "core/events/CoinBagEvent.h"
#include "core/events/ui/GamingPanel.h"
#include "enemies/EnemyInfoTemp.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/EasyTween.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "level/LevelRules.h"
#include "level/LevelViews.h"
#include "savedata/AchievementManager.h"
#include "savedata/GameDataTool.h"
#include "savedata/LevelData.h"
#include "story/cameras/CameraController.h"
#include "traps/TrapManager.h"
#include "ui/UIManager.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/screens/rewards/Rewards.h"

namespace game {

namespace {
// Rounds up, so a fraction is worth a whole point: 1.5 times 101 gives 152.
int Scaled(float factor, int value) {
  return static_cast<int>(std::ceil(factor * static_cast<float>(value)));
}
}  // namespace

void LevelLogic::LevelEnd(bool isBossDead) {
  // A second call is ignored once the level is over, except for the one that reports the boss's
  // death.
  if (IsOver && !isBossDead) return;
  AchievementSolve();
  // A NextStageID of 0 marks the last stage. The show that starts here leads to OnGameOver later,
  // while IsGaming stays true.
  if (currLevelInfo->NextStageID == 0) {
    IsOver = true;
    return GameOverShow(isBossDead);
  }
  UIManager::CloseView(UIViewName::GamingPanel);
  // Counted while currLevelInfo is still the stage that was won, before the switch below.
  CountResult(true);
  ClearBornPoint();
  switchSubLevel(CurrentLevelID(), currLevelInfo->NextStageID, currLevelInfo->hasSceneResources);
}

bool LevelLogic::IsWon() const {
  // A loss sets IsOver too, but StopPlay clears IsGaming with it. Both are true together only
  // between LevelEnd and the result. A falling boss counts as a win just on the last stage.
  return IsGaming && (IsOver || (m_isBossFalling && currLevelInfo->NextStageID == 0));
}

// A slow look at the last thief, and then the traps are sold back one by one.
void LevelLogic::GameOverShow(bool isBossDead) {
  EventManager_::Instance().DispatchEvent<UIEvent::HideRightBar>();
  UIManager::CloseTrapOperatView();
  constexpr float kSlowMotion = 0.1f;
  const auto [isLastKill, killPosition, killRotation] = m_lastKillTransform;
  const float waitTime = isLastKill ? 2 : 3;
  // Does nothing after a boss's death or when enemies were left after the last kill. The sequence
  // still goes through its other steps.
  const auto closeIn = [=] {
    if (!isLastKill || isBossDead) return;
    TimeManager::Instance().SetTimeScaleFactor(kSlowMotion);
    CameraController::Instance().Use<FinalKillCamera>();
    // The camera gets 2 * 0.1 = 0.2 seconds, which at a tenth of the speed fill the 2 unscaled
    // seconds that the sequence waits.
    CameraController::Instance().Init<FinalKillCamera>(killPosition, waitTime * kSlowMotion);
  };
  const auto comeBack = [this] {
    CameraController::Instance().finalKillCamera.StopMovement();
    RestoreCamera();
  };
  const auto sellTraps = [this] {
    TrapManager::Instance().SellAllTrapOnSettle();
    // Held until finish releases it, so the player can't interfere while the traps are sold.
    m_settling = UIManager::HoldInput();
  };
  const auto finish = [this] {
    m_settling.Release();
    // On a slow device some coins are still on their way. They count too.
    using LevelLogicEvent::OnSettleRecycleTrapReward;
    // Has to come before OnGameOver, whose CountResult reads the coins once and turns them into
    // score.
    EventManager_::Instance().DispatchEvent(OnSettleRecycleTrapReward{OnSettleRecycleTrapReward::Finish});
    // StopPlay clears IsGaming, so if another game over came during the show, the result isn't
    // counted twice.
    if (IsGaming) OnGameOver(true);
  };
  // Unscaled, because the slow motion would stretch a wait of 2 seconds to 20. InThisRun turns the
  // steps into nothing if the level is cleared meanwhile. The settle time is read now, before the
  // traps are sold.
  m_killSequence = EasyTween::Sequence(&LevelManager::Instance())
                       .SetIsUnscaleMode(true)
                       .AddCallback(InThisRun(closeIn))
                       .Wait(isBossDead ? 0 : waitTime)
                       .AddCallback(InThisRun(comeBack))
                       .Wait(1)
                       .AddCallback(InThisRun(sellTraps))
                       .Wait(TrapManager::Instance().GetSettleTime())
                       .AddCallback(InThisRun(finish))
                       .Play();
}

// The result

int LevelLogic::KillsOf(int enemyType) const {
  // Looks before it reads, so asking for a type without kills gives 0 and adds no entry to the
  // map.
  return EnemyKillCount.contains(enemyType) ? EnemyKillCount.at(enemyType) : 0;
}

void LevelLogic::CountResult(bool isWin) {
  // Leaves before anything is changed: score, health and settlementResult keep what they held, and
  // the caller goes on with that.
  if (currLevelInfo->CandyFactor < 1) return Log::Error("关卡生命值转糖果因子参数有误");
  const GlobalSetting& settings = GlobalSetting::Get();
  const int candies = LevelRules::Candies(Mode(), CurrentHealth, currLevelInfo->CandyFactor);
  const float factor = LevelRules::OfMode(settings.ScoreFactor, Mode());
  // Taken before the additions, so that the result can show the score of the play itself apart
  // from what candies and coins add.
  const int earlierScore = Score;
  if (isWin) CurrentHealth = candies;  // a loser goes on seeing what he has lost
  // With a factor of 1.5, 100 points per candy and 3 candies this adds 450. CandyScore below is
  // the plain 300, and the factor travels beside it.
  IncreaseScore(Scaled(factor * static_cast<float>(settings.HealthScore), candies));
  IncreaseScore(Scaled(factor, m_coin));

  // Needs the final Score, so it follows both additions. It also needs the old best candy count,
  // which StoreScore replaces later in Win.
  const CoinSettleInfo coins =
      CalculateCoinRaward(masterLevelInfo->ChapterAndLevel.y, Mode(),
                          GameDataTool::GetBestCandyCount(OriginLevel(), Mode()), candies, Score);
  // The grade is judged by the stage being played, while IsPerfect, chapter and level come from
  // the level that was entered.
  settlementResult = {.IsHelpMode = m_isEnableHelpMode,
                      .IsWin = isWin,
                      .Chapter = masterLevelInfo->ChapterAndLevel.x,
                      .Mode = Mode(),
                      .Level = masterLevelInfo->ChapterAndLevel.y,
                      .LeftCandyCount = candies,
                      .ComboCount = TotalComboCount,
                      .LeftCoins = m_coin,
                      .CandyScore = settings.HealthScore * candies,
                      .EarlierScore = earlierScore,
                      .EliteKillCount = KillsOf(EnemyType::Elite),
                      .NormalEnemyKillCount = KillsOf(EnemyType::Normal),
                      .Score = Score,
                      .Grade = LevelRules::GradeOf(*currLevelInfo, isWin, Score),
                      .IsPerfect = candies == masterLevelInfo->MaxCandy(),
                      .CoinReward = coins,
                      .DepositeReward = CalculateDepositeRaward(coins),
                      .RealLevelIndex = OriginLevel() - 1,
                      .ScoreLevelModeFactor = factor};
}

CoinSettleInfo LevelLogic::CalculateCoinRaward(int level, LevelMode mode, int bestCandy, int currentCandy,
                                               int newScore) const {
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  // The number is used as a record's id. If it has no row, or one that isn't a master level, the
  // factor of the current stage applies.
  const LevelInfo* row = CfgManager::GetTable<LevelInfoTable>().GetRecord(level);
  // The sandbox has a row with such a number, but is no level of the story.
  const auto coinFactor = static_cast<float>((row && row->IsMaster ? row : currLevelInfo)->CoinRewardFactor);
  const float reward =
      ScoreRewardMapTableExtension::GetReward(CfgManager::GetTable<ScoreRewardMapTable>(), newScore);
  // Rounded once, after all three factors, so that fractions of the single steps aren't lost.
  const int forScore = RoundToInt(LevelRules::OfMode(economy.CoinModeFactor, mode) * reward * coinFactor);
  // Pays just for candies beyond the best so far: at 10 coins each, 3 after a best of 2 give 10,
  // and an equal or worse result gives 0.
  const int forCandy = economy.PerCandyCoin * std::max(currentCandy - bestCandy, 0);
  return {.CandyReward = forCandy, .ScoreReward = forScore, .TotalReward = forCandy + forScore};
}

DepositeSettleInfo LevelLogic::CalculateDepositeRaward(const CoinSettleInfo& coinInfo) {
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  const int deposit = GameDataTool::GetDeposite();
  const auto share =
      static_cast<int>(economy.DepositeRewardFactor * static_cast<float>(coinInfo.TotalReward));
  // The share is cut to the room that is left: 26 coins with 490 of 500 already deposited add 10.
  // A deposit above the limit adds 0 and loses nothing. This only calculates; GrantRewards books
  // it.
  const int added = std::max(0, std::min(share, economy.DepositeMaxCount - deposit));
  return {added, deposit + added};
}

void LevelLogic::StopPlay() {
  IsGaming = false;
  IsOver = true;
  LevelManager::Instance().Pause("LevelFinish");
  m_endPause = AudioManager::Instance().Pause(AudioLevel::bgm);  // a revive goes on with it
}

void LevelLogic::ReportEnd(bool isWin) {
  // Listeners get a pointer to the member itself, so CountResult must have filled it before.
  EventManager_::Instance().DispatchEvent(LevelLogicEvent::OnGameEnd{&settlementResult});
  GameDataTool::AddLevelPlayedTimes(OriginLevel(), Mode(), isWin);
}

void LevelLogic::OnGameOver(bool isWin) {
  // GrantFirstPassRewards appends to this list and then gives out what is in it, so leftovers of
  // an earlier result would be given again.
  rewardList.clear();
  // Clears IsGaming first of all, which keeps the end of the last show from starting a second game
  // over.
  StopPlay();
  if (isWin) AudioManager::Instance().StopAllAudio();
  // Read before Win stores the new score. -1 stands for no record at all, as opposed to a record
  // with 0 candies.
  const LevelModeData* record = GameDataTool::GetLevelState(CurrentLevelID(), Mode());
  const int lastCandy = record ? record->CandyCount : -1;
  m_IsFirstPass = lastCandy == 0;

  CountResult(isWin);
  ReportEnd(isWin);
  if (isWin) {
    Win(lastCandy);
  } else {
    LevelManager::ClearBreakLevelProgress();
    AchievementManager::Instance().AddStats(AchievementStatType::FAILED, 1);
    UIUtilities::SaveAsyncAndTip();
    // The player's choice in this view decides how it goes on: Revive or CancelRevive. LackRound
    // is what was still ahead, so a loss in round 7 of 10 shows 3.
    UIManager::OpenView(UIViewName::CandyLostPanel,
                        CandyLostParams{.OnSuccess = InThisRun({this, &LevelLogic::Revive}),
                                        .OnFail = InThisRun(&CancelRevive),
                                        .ReviveCount = m_reviveTimes,
                                        .ReviveCountChanceNum = ROIGlobalConfig::Get().LevelContinueLimit,
                                        .LackRound = TotalRound() - CurrentRound});
  }
}

// What the winner gets

void LevelLogic::Win(int lastCandy) {
  m_singleGameReplayTimes = 0;
  // Comes before the event below, which carries settlementResult, because the converted coins are
  // entered there.
  GrantRewards(lastCandy <= 0);
  EventManager::Instance().DispatchUniqueEvent(DataEvent::Win, settlementResult);

  using enum AchievementType;
  auto& achievements = AchievementManager::Instance();
  CheckAchievement();
  // CountResult has replaced the health with the candies by now, so this means one candy left and
  // the next check means the full number.
  if (CurrentHealth == 1) achievements.UnlockAchivement(A_BIT);
  if (CurrentHealth == currLevelInfo->MaxCandy())
    achievements.UnlockAchivement(
        LevelRules::OfMode<AchievementType>({GOOD_AT_IT, GOOD_AT_IT_PRO, GOOD_AT_IT_EXPERT}, Mode()));

  // Only now may the stored record change: the first pass and the coins for new candies were
  // worked out from the old one.
  StoreScore();
  UIUtilities::SaveAndTip();
  GameDataTool::KeepBreakLevelData();
  LevelManager::ClearBreakLevelProgress();  // if the game ended before the save, the level is still there
  UIManager::OpenView(UIViewName::LevelPassPanel,
                      LevelPassParams{.Level = OriginLevel(),
                                      .Mode = Mode(),
                                      .IsPerfect = settlementResult.IsPerfect,
                                      .Candy = settlementResult.LeftCandyCount,
                                      .lastCandy = lastCandy,
                                      .OnContinue = InThisRun({this, &LevelLogic::OnLevelPassContinue})});
}

void LevelLogic::GrantRewards(bool isFirstPass) {
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  // Fills up to the maximum at most: a reward of 5 with 28 of 30 held gives 2. Above the maximum
  // the difference is negative, and nothing is added or taken.
  const int energy = std::min(isFirstPass ? economy.LevelPassHealth_First : economy.LevelPassHealth_NotFirst,
                              economy.MaxEnergy - GameDataTool::GetEnergy());
  if (energy > 0) GameDataTool::AddEnergy(energy, PropComeFromType::PassLevel);

  // A reference, so that the converted coins also reach the settlement view, which
  // OnLevelPassContinue opens with this struct.
  CoinSettleInfo& reward = settlementResult.CoinReward;
  reward.TranslatedReward = isFirstPass ? GrantFirstPassRewards() : 0;
  // The rate applies to the level's coins but not to the converted ones: 100 coins at a rate of 2
  // with 20 converted make 220.
  const int rate = GameDataTool::CheckMonthVip() ? 1 + economy.AdRewardCoinRate : 1;
  const int coins = reward.TotalReward * rate + reward.TranslatedReward;
  // Must stay behind GrantFirstPassRewards. That gives out everything on the list, and the coins
  // are credited by AddCoin below, so an earlier entry would pay them twice.
  rewardList.push_back({economy.CoinItemID, coins});
  GameDataTool::AddCoin(coins, PropComeFromType::PassLevel);
  GameDataTool::AddDeposite(settlementResult.DepositeReward.AddedDeposite);
  std::ranges::for_each(LevelRules::OfMode(masterLevelInfo->NewTraps, Mode()), GameDataTool::AddNewTrap);
}

// Gives the coins that are due in place of screwdrivers beyond their limit.
int LevelLogic::GrantFirstPassRewards() {
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  const int material =
      LevelRules::OfMode<int>({economy.LevelPassCrystalNum_Common, economy.LevelPassCrystalNum_Reward,
                               economy.LevelPassCrystalNum_Smash},
                              Mode());
  rewardList.push_back(
      {economy.EnhanceCommonItem, material * (GameDataTool::CheckMonthVip() ? economy.VipCoinGetRate : 1)});

  int translatedCoins = 0;
  const auto* pack = CfgManager::GetTable<LevelRewardPackConfigTable>().GetRecord(OriginLevel());
  const bool isHard = Mode() == LevelMode::Hard;
  // Hard has its own columns in the pack, and the other modes share the normal ones. Without a
  // row, or with the mode's flag off, the material alone is given.
  if (pack && (isHard ? pack->SmashIsDiff : pack->NormalIsDiff)) {
    const Int2 tools = isHard ? Int2{pack->SmashBreakToolID, pack->SmashDiffRewardCount}
                              : Int2{pack->NormalBreakToolID, pack->NormalDiffRewardCount};
    // The pack's tool may come back as other items. Coins among them are left off the list and
    // returned, so that GrantRewards can put them into its single coin entry. Ids below 1 are
    // dropped.
    for (const Int2 item : UIUtilities::GetTrueItem(tools.x, tools.y, m_isTranslated, true)) {
      if (item.x == economy.CoinItemID)
        translatedCoins += item.y;
      else if (item.x >= 1)
        rewardList.push_back(item);
    }
  }
  // The list holds just the material and the tools here, as the coins are added after the return.
  for (const Int2 item : rewardList)
    GameDataTool::ModifyROIItemCount(item.x, item.y, PropComeFromType::PassLevel, PropCostForType::Null);
  return translatedCoins;
}

void LevelLogic::StoreScore() {
  const int level = OriginLevel();
  // Asked before SetLevelScore, because storing the win can change the answer, and the tip below
  // is meant for a mode that wasn't open until now.
  const bool wasNormalOpen = GameDataTool::IsLevelOpened(level, LevelMode::Normal);
  // No record in any mode of this check means the level is stored for the first time, so these
  // popups don't return with later wins.
  if (!GameDataTool::GetLevelState(level)) {
    if (std::ranges::count(GlobalSetting::Get().AppraiseLevel, level) > 0 && !GameDataTool::CheckIsComment())
      UIManager::EnqueuePopupWindow(UIManager::kGlobeQueue, UIViewName::CommentView);
    if (FunctionStartSetting::Get().NewPlayerRewardsUnlockLevel == level)
      UIManager::EnqueuePopupWindow(UIManager::kGlobeQueue, UIViewName::NewPlayerRewardsView);
  }
  GameDataTool::SetLevelScore(level, Mode(), Score, settlementResult.LeftCandyCount, m_isEnableHelpMode);
  if (!wasNormalOpen && LevelRules::IsFlawlessRunOffered())
    UIManager::EnqueueDataPopupWindow(UIManager::kGlobeQueue, UIViewName::UnlockNormalModeTipView,
                                      UnlockNormalModeTipParams{level});
}

// Each new trap is presented, and comes back here.
void LevelLogic::OnLevelPassContinue() {
  for (const int trap : LevelRules::OfMode(masterLevelInfo->NewTraps, Mode())) {
    if (GameDataTool::IsHoldTrap(trap)) continue;
    // Comes before the view opens, since IsHoldTrap is asked again when the view calls back. Once
    // a trap is held the loop passes it, so two new traps take three runs, and the last opens the
    // settlement.
    GameDataTool::ViewNewTrapTips(trap);
    UIManager::OpenView(UIViewName::GamingNewTrapPanel,
                        GamingNewTrapParams{trap, InThisRun({this, &LevelLogic::OnLevelPassContinue})});
    return;
  }
  // Reached when no new trap is left to present. The values come from the result counted in
  // OnGameOver and the list filled by GrantRewards.
  SettlementParams settlement;
  settlement.LevelIndex = OriginLevel();
  settlement.DepositeInfo_ = settlementResult.DepositeReward;
  settlement.IsFirst_ = m_IsFirstPass;
  settlement.chestType = Mode() == LevelMode::Easy ? ChestType::LevelNormal : ChestType::LevelRare;
  settlement.isEndClickDelay = true;
  settlement.CoinSettleInfo_ = settlementResult.CoinReward;
  settlement.rewards = rewardList;
  settlement.isTranslated_ = m_isTranslated;
  UIManager::OpenView(UIViewName::SettlementPanel_Mobile, settlement);
}

void LevelLogic::AchievementSolve() const {
  // LevelEnd calls this at the end of each stage, before the switch, so a level of several stages
  // unlocks the achievements of each.
  for (const int id :
       Mode() == LevelMode::Hard ? currLevelInfo->Achievement_Smash : currLevelInfo->Achievement_Story)
    AchievementManager::Instance().UnlockAchivement(static_cast<AchievementType>(id));
}

void LevelLogic::CheckAchievement() const {
  // Needs both: the dragon has come and its skill was never interrupted. A run without a dragon
  // earns nothing.
  if (m_isGenerateDragon && !m_isInterruptDragonSkill)
    AchievementManager::Instance().UnlockAchivement(AchievementType::COME_ON_MAN);
}

// For a player who runs short of coins.
void LevelLogic::TryDropGoldPackage(int round, int& lastDropRound) const {
  const FunctionStartSetting& rules = FunctionStartSetting::Get();
  if (!passSetting->PropEnable || IsTutorial() ||
      !GameDataTool::IsLevelPassed(rules.GoldPackUnlockLevel, false))
    return;
  // With a first round of 5, an interval of 3 and the last drop in round 6, round 8 gives nothing
  // and round 9 may. Having exactly GoldPackRespCoin coins still qualifies.
  if (round < rules.GoldPackStartRound || m_coin > rules.GoldPackRespCoin ||
      round - lastDropRound < rules.GoldPackRoundInterval)
    return;
  // The caller keeps this number between rounds. It changes only with a drop, so a round that was
  // refused doesn't restart the interval.
  lastDropRound = round;
  EventManager_::Instance().DispatchEvent(CoinBagEvent::CoinBag_Create{});
}

}  // namespace game
