// What a level is and what it counts.
#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "config/GlobalSetting.h"
#include "config/LevelTables.h"
#include "core/EventIds.h"
#include "core/events/TutorialEvent.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "level/LevelRules.h"
#include "savedata/GameDataTool.h"
#include "savedata/TutorialRecord.h"

namespace game {

// Leaves the level, the stage and the rules null. The ids are -1 then, but TotalRound, FullHealth
// and initCoin need SetStage first.
LevelLogic::LevelLogic() = default;

LevelLogic::LevelLogic(int levelID) {
  masterLevelInfo = CfgManager::GetTable<LevelInfoTable>().GetRecord(levelID);
  if (!masterLevelInfo) throw std::invalid_argument(Format("There is no level {0}.", levelID));
  // From here on masterLevelInfo stays the level that was entered, while SetStage moves only
  // currLevelInfo and the rules.
  SetStage(*masterLevelInfo);
  firstWaveWaitTime = GlobalSetting::Get().firstWaveWaitTime;
}

LevelLogic::~LevelLogic() = default;

void LevelLogic::SetStage(const LevelInfo& stage) {
  // Looked up before anything is assigned, so a throw leaves the former stage in place. The
  // address of the stage is kept, so it must be a record that outlives this object.
  const LevelPassSetting* rules = LevelInfoTableExtension::GetPassSetting(stage);
  if (!rules) throw std::invalid_argument(Format("Level {0} names no rules that exist.", stage.ID));
  currLevelInfo = &stage;
  passSetting = rules;
}

int LevelLogic::OriginLevel() const { return masterLevelInfo ? masterLevelInfo->ID : -1; }
int LevelLogic::CurrentLevelID() const { return currLevelInfo ? currLevelInfo->ID : -1; }
int LevelLogic::TotalRound() const { return LevelRules::OfMode(currLevelInfo->TotalRound, Mode()); }
LevelMode LevelLogic::Mode() { return LevelManager::Instance().CurrentLevelMode; }
// Outside Easy a single health point is all there is, whatever the table says.
int LevelLogic::FullHealth() const { return Mode() == LevelMode::Easy ? currLevelInfo->MaxHealth : 1; }

std::vector<TrapPlaceInfo> LevelLogic::PresetTraps() const {
  const auto* row = CfgManager::GetTable<PresetTrapConfigTable>().GetRecord(CurrentLevelID());
  return row ? row->Traps : std::vector<TrapPlaceInfo>();
}

const BossCommonConfig* LevelLogic::BossOf(const LevelInfo& stage, LevelMode mode) {
  // A stage may list fewer bosses than there are modes. With one entry, mode 1 stops here instead
  // of reading past the list.
  if (static_cast<size_t>(mode) >= stage.BossConfigID.size()) return nullptr;
  return CfgManager::GetTable<BossCommonConfigTable>().GetRecord(
      LevelRules::OfMode(stage.BossConfigID, mode));
}

void LevelLogic::SetCoins(int coins) {
  if (coins == m_coin) return;
  // Stored before the events go out, so a listener that asks for the coins gets the new number.
  m_coin = coins;
  EventManager_::Instance().DispatchEvent(LevelLogicEvent::CoinChanged{coins});
  EventManager::Instance().DispatchEvent(DataEvent::Reward, coins);
}

bool LevelLogic::DecreaseCoin(int count) {
  if (m_coin < count) return false;
  SetCoins(m_coin - count);
  EventManager::Instance().DispatchUniqueEvent(DataEvent::Cost, count);
  return true;
}

void LevelLogic::initCoin() {
  // The order counts: kept coins, then the initial ones, then the limits. With 500 kept, 300
  // initial and limits of 200 to 600, the player begins with 600.
  if (!passSetting->IsKeepCoin) SetCoins(0);
  IncreaseCoin(LevelRules::OfMode(currLevelInfo->InitialCoin, Mode()));
  if (currLevelInfo->CoinLimit.size() < 3) return;
  const Int2 limit = LevelRules::OfMode(currLevelInfo->CoinLimit, Mode());
  SetCoins(std::max(limit.x, std::min(m_coin, limit.y)));
}

void LevelLogic::IncreaseComboCount(int count) { TotalComboCount += std::max(count, 0); }
void LevelLogic::IncreaseScore(int score) { Score += std::max(score, 0); }

void LevelLogic::IncreaseEnemyKillCount(int type, int count) {
  // Types outside 0 to 3 are dropped silently.
  if (type >= 0 && type <= 3 && count > 0) EnemyKillCount[type] += count;
}

float LevelLogic::GetBuff(const std::string& name) const {
  const auto found = EnemyBuffs.find(name);
  // The buffs are percents: 25 gives 1.25, and a name without a buff gives 1.
  return found == EnemyBuffs.end() ? 1 : 1 + found->second / 100;
}

void LevelLogic::AddBuffs(const Buffs& buffs) {
  for (const auto& [name, value] : buffs) {
    // Must be asked before the += below, which creates the entry. Percents add up and don't
    // compound: 20 and then 30 make 50, a factor of 1.5.
    const bool isNew = !EnemyBuffs.contains(name);
    EnemyBuffs[name] += value;
    if (isNew && !GameDataTool::IsViewedTutorial(TutorialRecord::OP_UpgradeTrap))
      EventManager_::Instance().DispatchEvent<TutorialEvent::GenerateFirstBuffEnemy>();
  }
}

}  // namespace game
