// What ProfilerManager reports of a running level.
#include <cmath>

#include "analytics/Reporting.h"
#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/GlobalInfos.h"
#include "core/events/CoinBagEvent.h"
#include "core/events/LevelLogicEvent.h"
#include "core/events/OperationEvent.h"
#include "core/events/RogueCardEvent.h"
#include "core/events/SceneEvent.h"
#include "core/events/TrapEvent.h"
#include "core/events/ui/Pause.h"
#include "core/events/ui/Props.h"
#include "level/LevelManager.h"
#include "level/SettlementResult.h"
#include "savedata/GameDataTool.h"
#include "traps/TrapBase.h"

namespace game {

using namespace Records;
using namespace Reporting;

namespace {

void OnStartLevelLoading(const SceneEvent::ClickToLevel& event) {
  // The level comes from the index in the event, since LevelID tells of the running level. It is
  // written in the same form, "2-5". An index without a row in the table sends nothing.
  const LevelInfo* info = CfgManager::GetTable<LevelInfoTable>().GetRecord(event.LevelIndex);
  if (!info) return;
  Send(StartLevelLoadingSampleRequest, Format("{0}-{1}", info->ChapterAndLevel.x, info->ChapterAndLevel.y),
       ProfilerManager::ModeToString(event.Mode), event.FromPage);
}

void SendTrapOperation(int trapID, const char* operation, const char* result = "success",
                       PlaceValidType refusal = {}) {
  // The last two digits tell the kind: 1203 is of kind 3. Level and powers are looked up by kind,
  // while the record carries the full ID.
  const int kind = trapID % 100;
  std::vector<int> powers = GameDataTool::GetTrapAdditionalPower(kind);
  // Makes the list three long in either case: {4} is sent as "4_0_0", and a longer list is cut.
  powers.resize(3);  // an empty slot reads 0
  // The refusal goes out as the number of its enum value. Callers that have none leave the
  // default, which is sent as "0".
  Send(TrapOperationSampleRequest, LevelID(), DiffType(), CurrentRound(), std::to_string(trapID), operation,
       std::to_string(static_cast<int>(refusal)), result, GameDataTool::GetTrapLevel(kind), Joined(powers));
}

void RegisterTrapEvents() {
  using namespace TrapEvent;
  Hear<TrapCreateEndData>([](const TrapCreateEndData& event) { SendTrapOperation(event.trap->ID(), "buy"); });
  Hear<OnMoveEnd>([](const OnMoveEnd& event) { SendTrapOperation(event.trap->ID(), "move"); });
  Hear<TrapSell>([](const TrapSell& event) { SendTrapOperation(event.trap->ID(), "sell"); });
  Hear<TrapUpgrade>([](const TrapUpgrade& event) { SendTrapOperation(event.trap->ID(), "upgrade"); });
  Hear<TrapErrPlace>([](const TrapErrPlace& event) {
    // IsMoving tells a trap that was being moved from one that was being bought, so that a failure
    // is reported under the same name as the success would be.
    SendTrapOperation(event.trap->ID(), event.trap->IsMoving ? "move" : "buy", "fail", event.ValidType);
  });
  Hear<OnCancelTrapOperation>([](const OnCancelTrapOperation& event) {
    SendTrapOperation(event.TrapID, event.IsMove ? "move" : "buy", "cancel");
  });
}

void OnRevive(const UIEvent::OnUseRevive& event) {
  constexpr const char* kWays[] = {"ad", "coins", "vip"};
  // The check keeps the index within kWays. A revive of another type is still reported, with an
  // empty way.
  Send(UseReviveSampleRequest, LevelID(), DiffType(), CurrentRound(),
       event.Type >= 0 && event.Type < 3 ? kWays[event.Type] : "");
}

// Of an event that tells no more than that it has happened in this round.
template <class TEvent, class Record, class... Before>
void ReportInRound(const Record& record, Before... before) {
  // The record and the leading values are copied into the handler when it is registered; mode,
  // level and round are looked up anew at each event. The values in before fill the record's first
  // fields.
  Hear<TEvent>([=](const TEvent&) { Send(record, before..., DiffType(), LevelID(), CurrentRound()); });
}

void RegisterOfferEvents() {
  Hear<RogueCardEvent::RogueCard_Show>([](const auto& event) {
    Send(ShowCardSkillRequest, DiffType(), LevelID(), CurrentRound(), Joined(event.cardIDs));
  });
  Hear<RogueCardEvent::RogueCard_Get>([](const auto& event) {
    Send(GetCardSkillRequest, DiffType(), LevelID(), CurrentRound(), std::to_string(event.cardID),
         std::to_string(event.payType), event.isFreshed);
  });
  Hear<UIEvent::OnUseRevive>(&OnRevive);
  ReportInRound<UIEvent::OnInGameAdsPropPopup>(AppearAdPropSampleRequest, "coin");
  ReportInRound<UIEvent::OnGetInGameAdsProp>(GainAdPropSampleRequest, "coin");
  ReportInRound<CoinBagEvent::CoinBag_Appear>(AppearCoinBagRequest);
  ReportInRound<CoinBagEvent::CoinBag_Click>(ClickCoinBagRequest);
  ReportInRound<CoinBagEvent::CoinBag_Gain>(GainCoinBagRequest);
}

}  // namespace

int ProfilerManager::FrameMark::FramesPerSecond() const {
  // Frames since the mark divided by the seconds since then: 600 frames in 10 seconds give 60. If
  // no time has passed the answer is 0, which avoids a division by zero.
  const float seconds = Time::UnscaledNow() - time;
  return seconds > 0 ? RoundToInt(static_cast<float>(Time::FrameCount() - frame) / seconds) : 0;
}

void ProfilerManager::RegisterLevelEvents() {
  using namespace LevelLogicEvent;
  Hear<SceneEvent::ClickToLevel>(&OnStartLevelLoading);
  // From here until LevelClear, OnItemSpent counts the props used.
  Hear<LevelInit>([this] { m_isInGaming = true; });
  Hear<OperationEvent::StartGame>({this, &ProfilerManager::OnStartLevel});

  // Each round starts a new mark, so the rate reported below covers the time since the latest
  // NextRound and not the whole level.
  Hear<NextRound>([this](const NextRound&) { m_roundStart = FrameMark::Now(); });
  Hear<OnGenerateRoundFinish>([this](const OnGenerateRoundFinish& event) {
    // The event's round is one ahead of the one reported: Round 4 sends the rate as that of round
    // 3.
    Send(RoundAverageFPSSampleRequest, LevelID(), DiffType(), event.Round - 1,
         m_roundStart.FramesPerSecond());
  });
  Hear<OnJumpWaitToWave>([](const auto& event) {
    // Rounded up, so 2.1 is sent as 3 and a started second counts in full.
    Send(ClickRoundButtonSampleRequest, DiffType(), LevelID(), event.coinReward,
         static_cast<int>(std::ceil(event.duration)), CurrentRound());
  });
  Hear<LoseCandyWidthID>([](const auto& event) {
    Send(LoseCandySampleRequest, LevelID(), event.enemyID, CurrentRound(), DiffType());
  });
  Hear<UIEvent::OnPauseOperation>([this] { ++m_pauseOperationCount; });
  Hear<UIEvent::OnAccelerateOperation>([this](const UIEvent::OnAccelerateOperation& event) {
    // Going back to a factor of 1 is no acceleration: from 1 to 2 and back again counts once.
    if (event.TimeFactor != 1) ++m_accelerateOperationCount;
  });
  RegisterTrapEvents();
  RegisterOfferEvents();

  // The result is dereferenced unchecked, so whoever sends OnGameEnd has to supply one.
  Hear<OnGameEnd>([this](const OnGameEnd& event) { OnLevelEnd(*event.Result); });
  Hear<OnRestart>([this] {
    SendLevelResult(ResultStatus::Restarted);
    OnExitTutorial("restart");
  });
  // In a second record the counts of pauses and accelerations start from 0 again, but the props
  // are repeated unless LevelClear came in between.
  Hear<OnLevelExit>([this] { SendLevelResult(ResultStatus::Quit); });  // after a result of its own, too
  Hear<BackToSelect>([this] { OnExitTutorial("backToSelect"); });
  // The only place that empties the list of used props. A result has to be sent before this, or
  // its list would be empty.
  Hear<LevelClear>([this] {
    m_isInGaming = false;
    m_roiItemComsumeCount.clear();
  });
}

void ProfilerManager::OnStartLevel() {
  // SendLevelResult measures the frame rate of the whole level from here.
  m_levelStart = FrameMark::Now();
  // Either list may be absent, and its field is then sent empty. The traps are written as ID and
  // level, "101_3,102_1", with the comma before each entry but the first, unlike in Counted.
  const auto* props = GlobalInfos::Get(LevelLogicAttribute::PreselectPropIDs);
  std::string traps;
  if (const auto* held = GlobalInfos::Get(LevelLogicAttribute::HoldTrapIDs))
    for (const int id : *held)
      traps += Format("{0}{1}_{2}", traps.empty() ? "" : ",", id, GameDataTool::GetTrapLevel(id));
  Send(StartLevelSampleRequest, LevelID(), DiffType(), props ? Joined(*props) : "", traps);
}

void ProfilerManager::OnLevelEnd(const SettlementResult& result) {
  // Candy is reported for a win only, the coins left over in both cases.
  SendLevelResult(result.IsWin ? ResultStatus::Won : ResultStatus::Lost,
                  result.IsWin ? result.LeftCandyCount : 0, result.LeftCoins);
  using enum TutorialProfilerPoint;
  constexpr TutorialProfilerPoint kSteps[] = {Finish_1_1, Finisht_1_2, Finish_1_3, Finish_1_4,
                                              Finish_1_5, Finish_1_6,  Finish_1_7, Finish_1_8};
  // The steps are in the order of the levels, so level 3 of chapter 1 takes kSteps[2], Finish_1_3.
  // The bounds keep the index within the array; other chapters and later levels have no step.
  if (result.Chapter == 1 && result.Level >= 1 && result.Level <= std::ssize(kSteps))
    OnNewUserStep(kSteps[result.Level - 1]);
}

// A restart and a quit give no candy and coins, so both are sent as 0 with them.
void ProfilerManager::SendLevelResult(ResultStatus status, int candy, int coins) {
  // StartGameTime has to come from the same unscaled clock. A negative difference is sent as 0.
  const float duration = Time::UnscaledNow() - GlobalInfos::Get(LevelLogicAttribute::StartGameTime);
  std::string props;
  for (const auto& [id, count] : m_roiItemComsumeCount) props += Counted(id, count);
  // The status goes out as its number: Lost 0, Won 1, Restarted 2, Quit 3. Reordering ResultStatus
  // would change what the service reads.
  Send(LevelResultSampleRequest, LevelID(), DiffType(), static_cast<int>(status), candy, coins,
       m_pauseOperationCount, m_accelerateOperationCount, std::max(0, RoundToInt(duration)), props,
       m_levelStart.FramesPerSecond());
  // Reset after sending, so that each result has only the operations since the one before. The
  // props stay, as they belong to the level until LevelClear.
  m_pauseOperationCount = m_accelerateOperationCount = 0;

  constexpr std::pair<int, const char*> kMilestones[] = {
      {1, "pass_level_1"}, {3, "pass_level_3"}, {20001, "pass_level_0"}};
  for (const auto& [level, name] : kMilestones)
    if (level == LevelManager::Instance().CurrentLevelIndex()) SendMilestoneEvent(name);
}

}  // namespace game
