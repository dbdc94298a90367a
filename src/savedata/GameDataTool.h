// The save-data facade: the one door through which the game reads and changes the player's progress. Its
// operations change the loaded records; the archives are written by the Save operations.
//
// Most need a loaded game record (HasData). The sources are split like this header: GameDataToolLevels.cpp
// and so on.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/GameTypes.h"
#include "core/TSingleton.h"
#include "engine/scene/Object.h"
#include "engine/scene/Task.h"
#include "savedata/PropTypes.h"

namespace game {

enum class AccountType;
enum class AchievementStatType;
enum class AchievementType;
enum class ChestType;
enum class OperationTipType;
enum class TutorialRecord;
class AccountData;
class AdditionalPowerConfigBase;
class ArchiveDataCheck;
class BreakLevelData;
class GameData;
class OSSController;
class ProfilerData;
class SettingData_v1;
struct AccountBaseInfo;
struct ArchiveSampleInfo;
struct BreakToolData;
struct DailyPickConfig;
struct LevelExtraData;
struct LevelModeData;
struct LevelPropertyData;
struct Money_pick;
struct PlacedTrapData;

namespace AccountEvent {
struct Login;
}

using OnCompleted = std::function<void(bool isSuccess)>;
using OnProgress = std::function<void(int percent)>;

class GameDataTool : public TSingleton<GameDataTool> {
 public:
  // --- Start-up and records ---

  // Loads the device's records and begins to answer for the saved attributes.
  static void Init();
  static void InitProfilerData();
  static void InitOSS();
  static bool Initialized();
  // Loads the game record of the account that is logged in.
  static Task<> InitAccountData();
  static bool HasData();
  // A fresh game record, written at once: the account was deleted.
  static void Reset();
  // Forgets the game record: the player logged out.
  static void ClearAccountData();
  static void ClearNewUserEventFlag();
  // A chance of odd in sum.
  static bool GetRandom(float odd, float sum);
  static void Print();

  // --- Saving and the cloud copy ---

  // These wait for a write that runs. What they write is safe when they return.
  static void Save(bool isManualSave);
  static bool IsUnsaved();  // a full disk hasn't taken the last save
  static void SaveSettingData();
  static void SaveAccountData();
  static void SaveProfilerData();
  static void SaveBreakLevelData();
  // Written while the game goes on, after a write that runs.
  static Task<> SaveAsync(bool isManualSave, std::function<void()> onCompleted = nullptr);
  static void SaveAndUploadAsync(bool isManualSave, OnCompleted onCompleted = nullptr,
                                 OnProgress onProgress = nullptr);
  static bool ExistLocalArchive(int id);
  // Another account's archive in the player's place, as when folders were copied, goes to its owner; the
  // player's own comes back from the backup. False when the disk doesn't take that.
  static bool ReturnOthersArchives();
  static Task<bool> Upload(OnCompleted onCompleted = nullptr, OnProgress onProgress = nullptr);
  static Task<> BackupCloud(OnCompleted onCompleted = nullptr);
  // Puts the cloud copy in the local archive's place. InitAccountData loads it.
  static Task<bool> Download(OnCompleted onCompleted, OnProgress onProgress = nullptr);
  static Task<ArchiveSampleInfo> GetCloudArchiveSampleInfo();
  static ArchiveSampleInfo GetLocalArchiveSampleInfo();
  static int GetTotalCandyCount();
  static int GetPassedLevel();  // main levels passed without a gap
  static int GetCoin();
  static int GetDeposite();

  // --- Account cache, content version, interrupted level ---

  static std::pair<AccountType, std::string> GetAccountIDCache();
  static void SetAccountID(std::string accountID, AccountType accountType);
  static void ClearAccountID();
  // The time of the last login; 0 when there was none that the server still knows of.
  static int64_t GetAccountLoginTimeStamp();
  static void ForgetLogin();
  static void CacheAccount(int uid, std::string nickname, std::string avatar);
  static const AccountBaseInfo& GetAccountCacheInfo();
  static int GetCurrentAssetVersion();
  static void SetCurrentAssetVersion(int version);

  static void SetBreakLevelData(int stageID, LevelMode levelMode, const LevelPropertyData& level,
                                const PlacedTrapData& traps, const LevelExtraData& extra);
  static void ClearBreakLevelData();
  // Its level has been won. When the disk hasn't taken that, it goes on knowing the level until it has: that
  // is all that is left of the win after a crash.
  static void KeepBreakLevelData();
  // One that this account has played is now the other one's.
  static void GiveBreakLevelData(int fromAccount, int toAccount);
  // A level of another build or account is discarded by this.
  static bool CheckIsHoldingBreakLevelData();
  static int GetBreakLevelID();
  static LevelMode GetBreakLevelMode();
  static const LevelPropertyData& GetBreakLevelPropertyData();
  static const PlacedTrapData& GetBreakPlacedTrapDataData();
  static const LevelExtraData& GetBreakLevelExtraData();

  // --- Levels ---

  static void UnlockLevel(int levelID);
  static void UnlockMode(int levelID, LevelMode levelMode);
  static void UnlockNextLevel(int currLevelID);
  static bool IsWaitUnlockLevel(int level);
  static void AddWaitUnlockNormalModeLevel(int levelID);
  static bool IsWaitUnlockNormalLevel(int levelID);
  static void RemoveWaitUnlockNormalModeLevel(int levelID);
  static void LockLevel(int levelID);
  static void LockMode(int levelID, LevelMode levelMode);

  static bool IsLevelOpened(int levelID, LevelMode levelMode);
  // The mode's state while it is open, else none. Takes the id modulo 1000; the others don't.
  static LevelModeData* GetLevelState(int levelID, LevelMode levelMode);
  static bool GetLevelState(int levelID);  // passed in any mode
  static bool IsLevelPassed(int level, bool isSmashMode);
  static int GetLevelRangePassCount(int startLevel, int endLevel, LevelMode mode);
  static int GetLevelRangePassCount(const std::vector<int>& levels, LevelMode mode);
  static std::pair<LevelMode, LevelModeData*> GetHighestScoreLevelState_Story(int levelID);
  static bool GetAccelerateState(int level);
  static bool IsChapterFinished(int chapter, bool isSmashMode);
  static int CheckModeMaxLevel(LevelMode mode);
  static int GetPassedLevelMaxTrueID();

  // False when the result doesn't replace the stored one.
  static bool SetLevelScore(int levelID, LevelMode levelMode, int score, int candyCount,
                            bool isEnableHelpMode);
  static void ResetLevelScore(int levelID, LevelMode levelMode);
  static int GetBestCandyCount(int level, LevelMode mode);
  static int GetCandyCount(LevelMode mode, int level);
  static int GetTotalModeCandyCount(LevelMode levelMode);
  static void AddLevelPlayedTimes(int levelID, LevelMode levelMode, bool isWin);
  static void AddReplayTimes(int levelID, LevelMode levelMode);
  static int GetGameTimes(int level, LevelMode mode, bool isWin);
  static int GetPlayTimes(int level, LevelMode mode);
  static int GetLastViewedCandyCount(int level, LevelMode mode);
  static void UpdateViewedCandyCount(int level, LevelMode mode, int count);
  static int GetTotalPlayTimesForIAD();
  static void AddTotalPlayTimesForIAD();

  static void SetMedalType(int level, LevelMode mode, int type);
  static void SetMedalViewed(int level, LevelMode mode);
  static int GetMedalStatus(int level, LevelMode mode);
  static int GetMedalType(int level, LevelMode mode);
  static void SetCurrentCupIndex(int level, bool isSmashMode, int index);
  static int GetCupIndex(int level, bool isSmashMode);
  static void ViewedCupGet(int level, bool isSmashMode);
  static bool IsViewCupGet(int level, bool isSmashMode);

  static int GetSmashState(int chapter);
  static void SetSmashState(int chapter, int state);

  static bool IsGetCandyReward(int id);
  static void SetGetCandyReward(int id);
  static void ResetCandyReward();
  static void ResetUnreachCandyReward();
  static bool CheckHasSomethingToGet();
  static int GetCanGetPos();

  static bool GetFirstEnterGame();
  static void SetFirstEnterGame();
  static bool IsSetDefaultLevelMode();
  static void SetDefaultLevelMode(LevelMode levelMode);
  static bool CheckSeasonChange(int currentSeason, bool autoChange);
  static bool IsUnlockAutoAttack();
  static void UnlockAutoAttack();
  static void SetViewedEndTimeline();
  static int64_t GetLastAdviceTimestamp();
  static void SetLastAdviceTimestamp(int64_t timestamp);
  static void SetLevelBox(int level, bool isSmash);
  static void RemoveLevelBox(int level, bool isSmash);
  static bool CheckHasGetLevelBox(int level, bool isSmash);

  static void Update_v17();
  static void UpdateLevelInfo(int oldLevel, int newLevel);

  // --- Traps ---

  static void AddNewTrap(int trapID);
  static void ViewNewTrapTips(int trapID);
  static std::vector<int> GetNewTrapTempIDs();
  // Whether the player has the trap: presented already (IsHoldTrap), or still to be.
  static bool HasTrap(int trapID);
  static bool IsHoldTrap(int trapID);
  static std::vector<int> GetTrapHoldIDs();
  static void ViewTrap(int trapID);
  static std::vector<int> GetViewedTrapIDs();
  static void AddUnreceivedManualRewardTrap(int trapID);
  static void RemoveUnreceiveManualRewardTrap(int trapID);
  static std::vector<int> GetUnreceiveManualRewardTrapIDs();
  static void RemoveTrap(int trapID);
  static void ClearTraps();

  static void SetTrapLevel(int trap, int level);
  static int GetTrapLevel(int trap);
  static void SetTrapPropertyLevel(int trap, const std::string& propertyName, int level);
  static int GetTrapPropertyLevel(int trap, const std::string& propertyName);
  static uint64_t GetTrapPropertyHash(int trap);
  static void ResetTrapPropertyLevel(int trap);
  static void ClearTrapLevel(int trap);
  static void ClearAllTrapLevel();
  static void SetTrapQuality(int trap, uint8_t quality);
  static uint8_t GetTrapQuality(int trap);
  static uint8_t GetNewQuality(uint8_t quality);
  static void SetTrapQualityOnGetTrap(int trapID);
  static void SetTrapQualityOnLevelUp(int trapID);
  static void SetTrapQualityOnGetSkill(int trapID);
  static void TrapResetHasUpgradedTrap();
  static void SetHasUpgradedTrap(bool haveUpgrade);
  static bool CheckHasUpgradedTrap();

  static void AddTrapEnhancePoint(int trap);
  static void CostTrapEnhancePoint(int trap);
  static uint8_t GetTrapEnhancePoint(int trap);
  static void AddTrapExtractPoint(int trap, int pointCount);
  static void CostTrapExtractPoint(int trap);
  static uint8_t GetTrapExtractPoint(int trap);

  static int GetTrapBreakUpToolID(int trapID);
  static int GetTrapBreakUpToolCount(int trapID);
  static int GetTrapBreakUpToolCountByToolID(int toolID);  // ever gained
  // How many more of them the player can ever gain.
  static int GetTrapBreakUpToolRoom(int toolID);
  // True when the limit left some over, which extraCount tells.
  static bool AddTrapBreakUpTool(int trapToolID, int deltaCount, int& extraCount, PropComeFromType fromType);
  static void CostTrapBreakUpTool(int trapToolID, int deltaCount, PropCostForType costForType);
  static void ClearAllBreakTool();
  static void ClearBreakToolsHistoryStore();

  static void SetShopBreakTools(std::vector<BreakToolData> tools);
  static const std::vector<BreakToolData>& GetShopBreakToos();
  static void ClearShopBreakTools();
  static void SetBreakToolBought(int toolID);
  static bool GetBreakToolIsBought(int toolID);
  static void SetLastBoughtBreakTool(const BreakToolData& data);
  static BreakToolData GetLastBoughtBreakTool();
  static void ResetLastBoughtBreakTool();

  static std::vector<int> GetTrapAdditionalPower(int trapID);
  static std::vector<std::shared_ptr<const AdditionalPowerConfigBase>> GetTrapSkillMsg(int trapID);
  static int GetTrapSkillCount(int trapID);
  static int GetTrapBreakUpLevel(int trapID);
  static bool CheckTrapAdditionPower(int trapID, int additionalPowerID);
  static void SetTrapAdditionalPower(int trapID, int additionalPowerID);
  static void RemoveTrapAdditionalOnePower(int trapID, int additionalPowerID);
  static void RemoveTrapAdditionalPower(int trapID);
  static std::vector<int> GetHaveAdditionalTraps();
  static void ClearAllTrapAdditionalPower();
  static bool CheckIsMaxBreakLevel(int trapID);
  static bool IsTrapCanBreak(int trapID);

  static void SetTrapAdditionalRestoreInfo(int trapID, std::vector<int> powers);
  static void RemoveTrapAdditionalRestoreInfo(int trapID);
  // An offer that was never confirmed, with its trap; none when there is none.
  static std::optional<std::vector<int>> TakeTrapAdditionalRestoreInfo(int& trapID);

  static void UpdateTrapPropertyLevel();
  static void SetShowTrapLabTip(bool value);
  static bool GetShowTrapLabTip();

  // --- Items, energy, purchases, cool-downs ---

  static void ModifyROIItemCount(int id, int deltaCount, PropComeFromType fromType,
                                 PropCostForType costForType);
  static int GetROIItemCount(int id);
  // Neither has its level been passed, nor has the player been given any.
  static bool IsPropLocked(int id);
  static void ClearROIItemCount(int id);
  static void ModifyBreakUpToolFinally(int id, int deltaCount, PropComeFromType fromType,
                                       PropCostForType costForType);
  static int GetEnergy();
  static void AddEnergy(int point, PropComeFromType fromType);
  static void CostEnergy(int point, PropCostForType costForType);
  static bool CheckEnergyEnough();
  static int64_t GetLastAddEnergyTime();
  static void SetAddEnergyTime(int64_t timestamp);
  static void AddCoin(int point, PropComeFromType fromType);
  static void CostCoin(int point, PropCostForType costForType);
  static void AddDeposite(int point);
  static void CostAllDeposite();

  // Times are the server's, in Unix seconds.
  static int GetROIItemBuyTimes(int id, int64_t utc, RefreshType refreshType);
  static bool RefreshBuyTimes(int id, int64_t utc, RefreshType refreshType);
  static void SetBuyTimes(int id, int deltaCount, int64_t utc, RefreshType refreshType);
  static void ClearBuyTimesInfo(int id);

  static void SetPointTimestamp(const std::string& id, int64_t utc);
  static bool CheckPointColdDown(const std::string& id, int64_t utc, int dayGap);
  static bool CheckPointColdDown(const std::string& id, int64_t utc);
  static bool CheckPointColdDownHour(const std::string& id, int64_t utc);
  static int64_t GetPointColdDownRestSeconds(const std::string& id, int64_t utc);
  static bool CheckPointColdDownBySeconds(const std::string& id, int64_t utc, int64_t seconds);
  static int64_t GetResetTimeSeconds(const std::string& id, int64_t utc, int hour);
  static void ClearActionTimestamp();

  static void SetVipTime(int64_t curTimeStamp, int days);
  static bool CheckMonthVip();
  static int64_t GetVipTime();
  static bool CheckIsGetVIPPack();
  static void SetGetVIPPackState(bool isGet);
  static bool GetRemoveInsADStatus();
  static void SetRemoveInsAdStatus(bool isGet);
  static void SetTreasurePass(bool isGive = true);
  static bool CheckTreasurePass();
  static bool GetTreasurePassNoVIP();
  static void AddTreasurePassTryUseCount();
  static int GetTreasurePassTryUseCount();
  static bool CheckCoinPackPurchased(const std::string& id);
  static void SetCoinPackPurchased(const std::string& id);
  static void ClearCoinPackPurchased();
  static bool CheckBoughtGiftTrap();
  static void SetBoughtGiftTrap(bool isBought);

  static void AddBoughtMoneyPick(const Money_pick& moneyPick);
  static Money_pick GetLastBoughtMoneyPick();
  static void RemoveLastBoughtMoneyPick();
  static void SetDailyPick(std::vector<DailyPickConfig> picks);
  static const std::vector<DailyPickConfig>& GetDailyPick();
  static int GetBreakToolDailyPick(int key);
  static bool GetChallengeReward(ChestType& box);
  static void SetChallengeReward(ChestType box);
  static void ClearChallengeReward();
  static int GetNewPlayerSignInDays();
  static void UpdateNewPlayerSignInDays();
  static void ClearNewPlayerSignInDays();
  static bool HasGetAllNewPlayerRewards();  // true while some remain
  static bool CheckFirstAd();
  static void SetFirstAd(bool isGet);
  static bool CheckIsComment();
  static void SetGetIsComment(bool isGet);
  static void AddAdWatchTimes();
  static int GetAdWatchTimes();
  static void SeHasLogged();
  static bool CheckIsHasLogged();
  static void SetFirstNameChangeSymbol(bool value);
  static bool GetChangeNameNeedCoinSymbol();
  static void SetFirstFlagChangeSymbol(bool value);
  static bool GetChangeFlagNeedCoinSymbol();
  static void SaveTurnTableList(std::vector<TurnTableStruct> list);
  static const std::vector<TurnTableStruct>& GetTurnTableList();
  static void SaveTurnTableVersion(int version);
  static int GetTurnTableVersion();

  // Gifts of mails and codes. That one was asked for is on the disk before the game server hears of it, as
  // its answer may get lost; that it has come is written together with the gift. Asking gives false while the
  // disk doesn't take that: then the gift has to wait.
  static bool AskForMails(const std::vector<int>& mailIDs);
  static bool IsMailAsked(int mailID);
  static void EndMail(int mailID);
  static bool AskForCode(const std::string& code);
  static std::vector<std::string> GetAskedCodes();
  static void EndCode(const std::string& code, bool hasCome);
  static bool HasCodeCome(const std::string& code);

  // --- Manuals, tutorials, achievements, analytics ---

  static bool SetNewEnemy(int enemyID);
  static bool IsMetEnemy(int enemyID);
  static void AddHasViewedEnemy(int enemyID);
  static bool IsViewedEnemy(int enemyID);
  static void FixUnlockedEnemyIDList();

  static void ViewAVG(int avgID);
  static bool IsViewedAVG(int avgID);
  static void ViewLevelEndTimeline(int level);
  static bool IsViewedLevelEndTimeline(int level);
  static void ClearTimelineRecord();

  static void ViewTutorial(TutorialRecord tutorialType);
  static bool IsViewedTutorial(TutorialRecord tutorialType);
  static void ClearViewedTutorial();
  static void AddToDoOperation(int operateID);
  static void RemoveTodoOperation(int operateID);
  static bool ContainsTodoOperation(int operateID);
  static std::vector<int> GetALLTodoOperation();
  static int AddAndGetOperationTipCount(OperationTipType type);
  static void AddGivenProp(int propID);
  static bool IsGiveProp(int propID);
  static void AddUsedProp(int propID);
  static bool IsUsedProp(int propID);
  static void AddCameraOperation(int operateNum);  // 0 moved, 1 rotated, 2 zoomed

  static bool UnlockAchievement(AchievementType type);
  static bool IsUnlockedAchievement(AchievementType type);
  static void AddWaitUnlockAchievement(AchievementType type);
  static std::optional<AchievementType> PopWaitUnlockAchievement();
  static int GetAchievementStatValue(AchievementStatType type);
  static void UpdateAchievementStat(AchievementStatType type, int value);
  static void AddHasViewedAchievement(AchievementType type);
  static bool IsViewedAchievement(AchievementType type);

  static bool HasUnviewedAchievement();
  static bool HasUnviewedEnemy();
  static bool HasUnviewedTrap();
  static bool HasUnviewedManual();
  static bool IsViewDevTips();
  static void ViewDevTips();

  static bool GetNewUserEventFlag(int stepIndex);
  static void SetNewUserEventFlag(int stepIndex);

  // --- For the sources of the save data only ---

  static GameData* Record();  // none while no account's record is loaded
  static SettingData_v1* Settings();
  // Carries the progress of levels that got new ids, in a record that comes from an older version.
  static void CheckUpdate(GameData& record);
  // Runs the checks of the areas (DataCheckEvent) that an operation has changed.
  static void SetDirty(int64_t areas);

  ~GameDataTool();

 private:
  friend class TSingleton<GameDataTool>;
  GameDataTool();

  static GameData& Data();  // throws while none is loaded
  static std::string ArchivePath(int uid);
  static bool GiveToOwner(const GameData& record);
  // After the player's record: what was kept until then, or has failed.
  static void CatchUpBreakLevelData();
  void OnLogin(const AccountEvent::Login& event);

  std::shared_ptr<GameData> data;
  std::shared_ptr<SettingData_v1> settingData;
  std::shared_ptr<AccountData> accountData;
  std::shared_ptr<ProfilerData> profilerData;
  std::shared_ptr<BreakLevelData> breakLevelData;
  bool m_isBreakLevelKept = false;  // see KeepBreakLevelData
  std::unique_ptr<ArchiveDataCheck> m_dataChecker;
  Ref<OSSController> m_ossController;
  bool m_initialized = false;
  bool m_showTrapResetTip = false;
};

}  // namespace game
