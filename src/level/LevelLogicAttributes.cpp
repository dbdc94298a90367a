// The running level's answers to GlobalInfos.
#include "config/EnemyGenerateContainer.h"
#include "config/LevelTables.h"
#include "core/Attributes.h"
#include "core/EventIds.h"
#include "core/EventManager.h"
#include "level/LevelLogic.h"

namespace game {

namespace {
namespace Asked = LevelLogicAttribute;

// Logs the unknown type and gives T's default: 0, false or an empty any. The asker can't tell that
// from a real 0 or false, so an unexpected zero is best looked up in the log.
template <class T>
T Unanswered(int type) {
  Log::Info("can not find '{0}' in level logic", type);
  return T();
}
}  // namespace

// The four handlers are bound to this object, so StopAnswering has to drop them before the object
// goes.
void LevelLogic::StartAnswering() {
  auto& events = EventManager::Instance();
  events.AddEventListener(LevelLogicEvent_::GetValue, {this, &LevelLogic::GetValue});
  events.AddEventListener(LevelLogicEvent_::GetValue_int, {this, &LevelLogic::GetValue_int});
  events.AddEventListener(LevelLogicEvent_::GetValue_float, {this, &LevelLogic::GetValue_float});
  events.AddEventListener(LevelLogicEvent_::GetValue_bool, {this, &LevelLogic::GetValue_bool});
}

// Names just the ids and no object, which is why it can be static and be called on behalf of
// another logic.
void LevelLogic::StopAnswering() {
  auto& events = EventManager::Instance();
  events.RemoveEvent(LevelLogicEvent_::GetValue);
  events.RemoveEvent(LevelLogicEvent_::GetValue_int);
  events.RemoveEvent(LevelLogicEvent_::GetValue_float);
  events.RemoveEvent(LevelLogicEvent_::GetValue_bool);
}

// clang-format off
std::optional<int> LevelLogic::FindInt(int type) const {
  // GetValue_int and GetValue share this list. nullopt means "not one of these" and lets GetValue
  // go on to FindBool, while a found 0 is an answer. The values of the stage read currLevelInfo,
  // which has to be set by then.
  switch (type) {
    case Asked::Coins: return m_coin;
    case Asked::Score: return Score;
    case Asked::CurrentHealth: return CurrentHealth;
    case Asked::MaxHealth: return FullHealth();
    case Asked::CurrentRound: return CurrentRound;
    // Not held to the last round: in round 10 of 10 this gives 11.
    case Asked::CurrentRoundPlus: return CurrentRound + 1;
    case Asked::TotalRound: return TotalRound();
    case Asked::MinVirtualObstacle: return currLevelInfo->MinVirtualObstacle;
    case Asked::EnemyTotalCount: return EnemyTotalCount;
    case Asked::EnemyCountLimit: return currLevelInfo->MaxEnemyCountLimit;
    // The length from the table. The logic's own m_enemyCountLimitCountdown is the float attribute
    // EnemyCountLimitTimer.
    case Asked::EnemyCountLimitCountdown: return currLevelInfo->EnemyLimitCountdowm;
    default: return std::nullopt;
  }
}

std::optional<bool> LevelLogic::FindBool(int type) const {
  switch (type) {
    case Asked::IsStart: return IsStart;
    case Asked::IsOver: return IsOver;
    // True from the end of the preparation until the win or loss, whatever IsGaming says about the
    // rounds.
    case Asked::InGame: return IsStart && !IsOver;
    case Asked::IsGaming: return IsGaming;
    case Asked::IsReplayed: return IsReplay;
    case Asked::IsFinishEnemyGenerate: return m_isFinishEnemyGenerate;
    case Asked::IsInGenerateInterval: return isWaitInterval;
    case Asked::TrapPlaceEnable: return m_trapPlaceEnable;
    case Asked::TrapControlEnable: return m_trapControlEnable;
    case Asked::IsCountdown: return m_isStartCountdown;
    case Asked::IsShowHelper: return m_isShownHelper;
    case Asked::IsInSubLevel: return IsInChildLevel();
    case Asked::IsCostEnergy: return m_isCostEnergy;
    default: return std::nullopt;
  }
}

float LevelLogic::GetValue_float(int type) {
  switch (type) {
    case Asked::EnemyGenerateProgress: return getGenerateProgress();
    case Asked::EnemyGenerateProgressRound: return getGenerateProgressBigRound();
    case Asked::EnemyCountLimitTimer: return m_enemyCountLimitCountdown;
    case Asked::StartGameTime: return startGameTime;
    default: return Unanswered<float>(type);
  }
}

std::any LevelLogic::GetValue(int type) {
  // The asker must cast to the exact type stored, const included. The pointers to members show
  // later changes and end with this object, whereas the last kill is a copy.
  switch (type) {
    case Asked::EnemyCount: return &std::as_const(EnemyCount);
    case Asked::EnemyBuffs: return &std::as_const(EnemyBuffs);
    case Asked::SettlementResult: return &settlementResult;
    // A stage without a boss gives an any that holds a null pointer, so has_value() is true and
    // the pointer itself needs the test.
    case Asked::BossConfig: return getBossConfig();
    case Asked::LastKillEnemyTransform: return m_lastKillTransform;
    case Asked::HoldTrapIDs: return &std::as_const(selectedTrapIDs);
    case Asked::LevelPassSetting: return passSetting;
    case Asked::PreselectPropIDs: return &outGameProp;
    case Asked::EnemyGenerateContainer: return enemyGenerateContainer.get();
    default: break;
  }
  // Ints and flags can be asked for here too, and arrive as a plain int or bool. The float
  // attributes are not searched.
  if (const auto number = FindInt(type)) return *number;
  if (const auto flag = FindBool(type)) return *flag;
  return Unanswered<std::any>(type);
}
// clang-format on

int LevelLogic::GetValue_int(int type) {
  const std::optional<int> number = FindInt(type);
  // A conditional and not value_or, which would evaluate Unanswered, and so log, even when the
  // number was found.
  return number ? *number : Unanswered<int>(type);
}

bool LevelLogic::GetValue_bool(int type) {
  const std::optional<bool> flag = FindBool(type);
  return flag ? *flag : Unanswered<bool>(type);
}

const BossCommonConfig* LevelLogic::getBossConfig() const { return BossOf(*currLevelInfo, Mode()); }

float LevelLogic::getGenerateProgress() const { return WaveProgress(isWaitInterval); }
float LevelLogic::getGenerateProgressBigRound() const { return WaveProgress(true); }

// Of the wait for the wave, or else of that for its next enemies.
float LevelLogic::WaveProgress(bool isOfTheWait) const {
  const RoundInfo* round = GetRound(CurrentRound);
  if (!IsGaming || !round) return 0;
  // With a wait begun at 100 and the wave due at 120, the time 105 gives 5 / 20 = 0.25. A span of
  // zero or less counts as finished, which also avoids dividing by zero.
  const float span = isOfTheWait ? m_waveTime - waitGenerateEnemyTime : round->BornSpeed;
  return span > 0 ? Clamp01((Time::Now() - waitGenerateEnemyTime) / span) : 1;
}

}  // namespace game
