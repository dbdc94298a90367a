// The small archives that belong to the device: the cached account, a level left in the middle, reported
// analytics.
#pragma once

#include <string>
#include <vector>

#include "core/GameTypes.h"
#include "engine/scene/ClassInfo.h"
#include "savedata/ASaveableData.h"

namespace game {

// The game server's profile of an account.
struct AccountBaseInfo {
  CLASS_NAME(AccountBaseInfo, "Tarnwick.DataArchive.Raw.AccountData+AccountBaseInfo")
  int UID = 0;
  std::string Nickname;
  std::string Avatar;
  FIELDS(AccountBaseInfo, UID, Nickname, Avatar)
};

// The account that logged in last.
class AccountData : public TSaveableData<AccountData, 1, 4> {
 public:
  CLASS_NAME(AccountData, "Tarnwick.DataArchive.Raw.AccountData")
  std::string AccountID;
  int64_t CreateTimeStamp = 0;
  int AccountType = 0;
  int64_t LoginTimeStamp = 0;
  AccountBaseInfo BaseInfo;
  FIELDS(AccountData, AccountID, CreateTimeStamp, AccountType, LoginTimeStamp, BaseInfo)

 protected:
  // The first version's account is discarded.
  StoredFields UpdateFields(int, const StoredFields&) const override { return {}; }
};

struct LevelPropertyData {
  CLASS_NAME(LevelPropertyData, "Tarnwick.DataArchive.Raw.LevelPropertyData")
  int Round = 0;
  int HP = 0;  // candy left
  int Coin = 0;
  int ReviveTimes = 0;
  FIELDS(LevelPropertyData, Round, HP, Coin, ReviveTimes)
};

struct PlacedTrapData {
  CLASS_NAME(PlacedTrapData, "Tarnwick.DataArchive.Raw.PlacedTrapData")
  std::vector<TrapPlaceInfo> PlacedTraps;
  FIELDS(PlacedTrapData, PlacedTraps)
};

struct LevelExtraData {
  CLASS_NAME(LevelExtraData, "Tarnwick.DataArchive.Raw.LevelExtraData")
  std::vector<int> SelectedTraps;
  std::vector<int> TrailsTraps;
  std::vector<SerializableVector2Int> HoldingCards;
  std::vector<SerializableVector3Int> RemovedItemPoses;
  FIELDS(LevelExtraData, SelectedTraps, TrailsTraps, HoldingCards, RemovedItemPoses)
};

// A level that was left in the middle, to be taken up again.
class BreakLevelData : public TSaveableData<BreakLevelData, 0, 1> {
 public:
  CLASS_NAME(BreakLevelData, "Tarnwick.DataArchive.Raw.BreakLevelData")
  int BreakLevelIndex = -1;  // the stage's id; -1 when there is none
  int VersionCode = 0;       // of the build that saved it
  int UseID = 0;             // of the account that played it
  int LevelMode = 0;
  game::LevelPropertyData LevelPropertyData;
  game::PlacedTrapData PlacedTrapData;
  game::LevelExtraData LevelExtraData;
  FIELDS(BreakLevelData, BreakLevelIndex, VersionCode, UseID, LevelMode, LevelPropertyData, PlacedTrapData,
         LevelExtraData)
};

// Which steps of a new player have been reported: bit s modulo 64 of the first word up to step 64, then of
// the second.
class ProfilerData : public TSaveableData<ProfilerData, 0, 1> {
 public:
  CLASS_NAME(ProfilerData, "Tarnwick.DataArchive.Raw.ProfilerData")
  int64_t NewUserEventFlag = 0;
  int64_t NewUserEventFlagGreatherThan64 = 0;
  FIELDS(ProfilerData, NewUserEventFlag, NewUserEventFlagGreatherThan64)
};

}  // namespace game
