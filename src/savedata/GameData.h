// The game archive: all that one account has reached. Only GameDataTool changes it.
#pragma once

#include <set>

#include "savedata/ASaveableData.h"
#include "savedata/LevelData.h"
#include "savedata/OperationTipType.h"
#include "savedata/ROIData.h"
#include "savedata/SettingData.h"

namespace game {

struct AVGData_v0 {
  CLASS_NAME(AVGData_v0, "Tarnwick.DataArchive.Raw.AVGData_v0")
  OrderedSet<int> ViewedAVGIDs;            // dialogues played
  OrderedSet<int> PlayedLevelEndTimeLine;  // levels whose closing scene has been played
  FIELDS(AVGData_v0, ViewedAVGIDs, PlayedLevelEndTimeLine)
};

struct EnemyManualData_v0 {
  CLASS_NAME(EnemyManualData_v0, "Tarnwick.DataArchive.Raw.EnemyManualData_v0")
  OrderedSet<int> UnlockedEnemyIDs;  // met
  OrderedSet<int> ViewedEnemyIDs;    // viewed in the manual
  FIELDS(EnemyManualData_v0, UnlockedEnemyIDs, ViewedEnemyIDs)
};

struct TrapUpgradeInfo {
  CLASS_NAME(TrapUpgradeInfo, "Tarnwick.DataArchive.Raw.TrapUpgradeInfo")
  int Level = 0;
  OrderedMap<std::string, int> PropertyLevel;  // by the property's name key
  FIELDS(TrapUpgradeInfo, Level, PropertyLevel)
};

struct TrapManualData_v0 {
  CLASS_NAME(TrapManualData_v0, "Tarnwick.DataArchive.Raw.TrapManualData_v0")
  std::set<int> UnlockedTrapIDs;  // owned
  OrderedSet<int> ViewedTrapIDs;
  OrderedSet<int> UnreceivedManualRewardTrapIDs;
  OrderedMap<int, game::TrapUpgradeInfo> TrapUpgradeInfo;
  OrderedMap<int, uint8_t> TrapQualityInfo;  // grade plus 1; 0 none
  OrderedMap<int, uint8_t> TrapEnhancePoint;
  OrderedMap<int, uint8_t> TrapExtractPoint;
  FIELDS(TrapManualData_v0, UnlockedTrapIDs, ViewedTrapIDs, UnreceivedManualRewardTrapIDs, TrapUpgradeInfo,
         TrapQualityInfo, TrapEnhancePoint, TrapExtractPoint)
};

struct TutorialData_v0 {
  CLASS_NAME(TutorialData_v0, "Tarnwick.DataArchive.Raw.TutorialData_v0")
  bool IsUseUpgrade = false;
  bool IsViewTutorialDialog = false;
  bool usedMove = false;
  bool usedRotate = false;
  bool usedZoom = false;
  OrderedSet<int> ViewedTutorialIDs;
  OrderedSet<int> ToDoOperation;  // OperationTipType
  OrderedMap<OperationTipType, int> OperationTipReappearCount;
  OrderedSet<int> GivenProp;
  OrderedSet<int> UsedProp;
  int PlayedCount = 0;  // level plays, for the pace of ads
  FIELDS(TutorialData_v0, IsUseUpgrade, IsViewTutorialDialog, usedMove, usedRotate, usedZoom,
         ViewedTutorialIDs, ToDoOperation, OperationTipReappearCount, GivenProp, UsedProp, PlayedCount)
  void Clear();  // all but PlayedCount
};

struct AchievementInfo {
  CLASS_NAME(AchievementInfo, "Tarnwick.DataArchive.Raw.AchievementInfo")
  OrderedSet<int> UnlockedAchievemrnt;
  OrderedSet<int> ViewedAchievemrnt;
  OrderedMap<int, int> StatProgress;
  OrderedSet<int> WaitUnlockAchievementID;  // reached, not yet unlocked
  FIELDS(AchievementInfo, UnlockedAchievemrnt, ViewedAchievemrnt, StatProgress, WaitUnlockAchievementID)
};

class GameData : public TSaveableData<GameData, 1, 17> {
 public:
  CLASS_NAME(GameData, "Tarnwick.DataArchive.Raw.GameData")
  GameData();  // belongs to the account that is logged in
  void FinishUpdate() override;

  OrderedMap<int, LevelData> levelDatas;  // a level without an entry is locked
  int userID;
  AVGData_v0 avgData;
  std::optional<SettingData_v1> settingData;  // reserved
  EnemyManualData_v0 enemyManualData;
  TrapManualData_v0 trapManualData;
  TutorialData_v0 tutorialData;
  std::set<int> newTrapsTemp;  // obtained, not yet confirmed to the player
  int lastPlayLevelIndex = 0;
  LevelMode lastPlayMode = LevelMode::Easy;
  int unlockNextLevelID = -1;
  std::set<int> unlockLevelIDSet;  // wait for the level selection to unlock them
  int firstEnterGame = 0;          // 1 once the first tutorial level has been finished
  int currentSeason = 1;           // last presented to the player
  bool isSetDefaultLevelMode = false;
  LevelMode defaultLevelMode = LevelMode::Easy;
  bool TutorialInGame = true;
  bool comboAchivementShowed = false;
  bool canUseAutoAttack = false;
  OrderedMap<int, int> smashModeState;  // by chapter: 0 locked, 1 new, 2 presented
  bool hasViewedEndTimeline = false;
  AchievementInfo achievementInfo;
  OrderedSet<int> waitUnlockNormalModeLevelIDSet;
  int64_t SaveTimeStamp;
  int SaveType = 0;  // 1 when the player asked for the last save
  int64_t LastAdviceTimestamp = 0;
  game::ROIData ROIData;
  int Season = 0;  // of the global settings, at the last load
  bool IsViewDevTip = false;

  FIELDS(GameData, levelDatas, userID, avgData, settingData, enemyManualData, trapManualData, tutorialData,
         newTrapsTemp, lastPlayLevelIndex, lastPlayMode, unlockNextLevelID, unlockLevelIDSet, firstEnterGame,
         currentSeason, isSetDefaultLevelMode, defaultLevelMode, TutorialInGame, comboAchivementShowed,
         canUseAutoAttack, smashModeState, hasViewedEndTimeline, achievementInfo,
         waitUnlockNormalModeLevelIDSet, SaveTimeStamp, SaveType, LastAdviceTimestamp, ROIData, Season,
         IsViewDevTip)

 protected:
  StoredFields UpdateFields(int majorVersion, const StoredFields& fields) const override;
};

}  // namespace game

// Its type is large; GameData.cpp compiles it once for all.
extern template const engine::TypeInfo& engine::TypeOf<game::GameData>();
