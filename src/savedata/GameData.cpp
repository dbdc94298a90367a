/*
 * Gives a new record its owner and time, and converts fields stored under major version 0 to the
 * present layout. UpdateFields reads the old flat lists and returns a new set of fields that
 * groups them into structs; other versions go to the base class. FinishUpdate passes on the record
 * itself, so it needn't be the one that GameDataTool holds.
 */
#include "savedata/GameData.h"

#include "engine/scene/Time.h"
#include "online/AccountManager.h"
#include "savedata/GameDataTool.h"

namespace game {

namespace {
using IntList = std::vector<int>;

// OrderedSet has Add and std::set has insert; the choice at compile time lets one helper fill
// both.
template <class Set>
void AddAll(Set& set, const IntList& members) {
  for (const int member : members) {
    if constexpr (requires { set.Add(member); })
      set.Add(member);
    else
      set.insert(member);
  }
}
}  // namespace

void TutorialData_v0::Clear() {
  const int played = PlayedCount;
  *this = {};
  PlayedCount = played;
}

GameData::GameData() : userID(AccountManager::Instance().m_uid), SaveTimeStamp(Time::UnixSeconds()) {}

void GameData::FinishUpdate() { GameDataTool::CheckUpdate(*this); }

// The first layout kept everything in lists side by side.
StoredFields GameData::UpdateFields(int majorVersion, const StoredFields& old) const {
  if (majorVersion != 0) return ASaveableData::UpdateFields(majorVersion, old);
  StoredFields fields;
  fields.Set("userID", AccountManager::Instance().m_uid);
  fields.Set("levelDatas", old.Get<OrderedMap<int, LevelData>>("levelDatas"));
  fields.Set("lastPlayLevelIndex", old.Get<int>("LastPlayLevelIndex"));
  fields.Set("lastPlayMode", old.Get<LevelMode>("LastPlayMode"));
  fields.Set("unlockNextLevelID", old.Get<int>("UnlockNextLevelID"));
  fields.Set("firstEnterGame", old.Get<int>("FirstStart"));
  fields.Set("isSetDefaultLevelMode", old.Get<bool>("IsSetDefaultLevelMode"));
  fields.Set("defaultLevelMode", old.Get<LevelMode>("DefaultLevelMode"));

  AVGData_v0 avg;
  AddAll(avg.ViewedAVGIDs, old.Get<IntList>("AVGRecord"));
  fields.Set("avgData", avg);

  EnemyManualData_v0 enemies;
  AddAll(enemies.UnlockedEnemyIDs, old.Get<IntList>("EnemyRecord"));
  // Ids that aren't unlocked are dropped, so the viewed enemies stay a subset of the unlocked
  // ones.
  for (const int id : old.Get<IntList>("EnemyManualHasView"))
    if (enemies.UnlockedEnemyIDs.Contains(id)) enemies.ViewedEnemyIDs.Add(id);
  fields.Set("enemyManualData", enemies);

  TrapManualData_v0 traps;
  const IntList newTraps = old.Get<IntList>("NewTraps");
  AddAll(traps.UnlockedTrapIDs, old.Get<IntList>("TrapHold"));
  AddAll(traps.UnlockedTrapIDs, newTraps);
  // Viewed is what is owned and not new: TrapHold {1, 2} with NewTraps {2, 3} gives the unlocked
  // traps {1, 2, 3} and the viewed trap {1}.
  for (const int id : traps.UnlockedTrapIDs)
    if (std::find(newTraps.begin(), newTraps.end(), id) == newTraps.end()) traps.ViewedTrapIDs.Add(id);
  fields.Set("trapManualData", traps);

  std::set<int> unconfirmed;
  AddAll(unconfirmed, old.Get<IntList>("NewTrapsTemp"));
  fields.Set("newTrapsTemp", unconfirmed);

  TutorialData_v0 tutorial;
  AddAll(tutorial.ViewedTutorialIDs, old.Get<IntList>("TurorialMemory"));
  fields.Set("tutorialData", tutorial);
  return fields;
}

}  // namespace game

// The header declares this instance extern, so other sources that use it link against the one made
// here.
template const engine::TypeInfo& engine::TypeOf<game::GameData>();
