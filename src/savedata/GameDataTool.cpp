// The facade's start-up, the loading of an account's record, and what belongs to the device.
#include "savedata/GameDataTool.h"

#include "config/GlobalSetting.h"
#include "core/EditInfo.h"
#include "core/EventManager_.h"
#include "core/GameFunction.h"
#include "core/VersionCode.h"
#include "core/events/AccountEvent.h"
#include "core/events/ArchiveEvent.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/device/Application.h"
#include "engine/device/Preferences.h"
#include "online/AccountManager.h"
#include "savedata/AchievementManager.h"
#include "savedata/ArchiveDataCheck.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/DeviceRecords.h"
#include "savedata/GameData.h"
#include "savedata/SaveAttributes.h"
#include "savedata/SaveFiles.h"

namespace game {

namespace {

constexpr const char* kGameData = "GameData.sav";
constexpr const char* kAssetVersion = "AssetVersion";

std::string InDataFolder(const std::string& name) { return Application::DataFolder() + "/" + name; }

// The list has a single path, so nothing is moved. A file that can't be read gives a fresh record.
template <class T>
std::shared_ptr<T> LoadRecord(const char* fileName) {
  return DataArchiveManager::Instance().LoadByPathHistories<T>({InDataFolder(fileName)});
}

}  // namespace

// Account 42 gets 42/GameData.sav in the data folder, so each account has a folder of its own.
std::string GameDataTool::ArchivePath(int uid) { return InDataFolder(Format("{0}/{1}", uid, kGameData)); }

GameDataTool::GameDataTool() : m_dataChecker(std::make_unique<ArchiveDataCheck>()) {}
// Defined here, where ArchiveDataCheck is a complete type; the header only declares it, and
// unique_ptr can't delete it there.
GameDataTool::~GameDataTool() = default;

void GameDataTool::Init() {
  GameDataTool& tool = Instance();
  tool.m_initialized = true;
  SaveAttributes::Register();
  EventManager_::Instance().AddEventListener<AccountEvent::Login>({&tool, &GameDataTool::OnLogin});
  tool.settingData = LoadRecord<SettingData_v1>("SettingData.sav");
  tool.accountData = LoadRecord<AccountData>("AccountData.save");
  tool.breakLevelData = LoadRecord<BreakLevelData>("BreakLevelData.sav");
}

void GameDataTool::InitProfilerData() {
  Instance().profilerData = LoadRecord<ProfilerData>("ProfilerData.sav");
}

bool GameDataTool::Initialized() { return Instance().m_initialized; }
bool GameDataTool::HasData() { return Instance().data != nullptr; }
GameData* GameDataTool::Record() { return Instance().data.get(); }
SettingData_v1* GameDataTool::Settings() { return Instance().settingData.get(); }

GameData& GameDataTool::Data() {
  if (!HasData()) throw std::logic_error("[GameDataTool]: no game record is loaded");
  return *Instance().data;
}

void GameDataTool::SetDirty(int64_t areas) { Instance().m_dataChecker->SetDirty(areas); }

// The file in the account's folder belonged to another one: it goes to its owner's folder, or aside when the
// owner has a record already. What had been there before takes its place again.
bool GameDataTool::GiveToOwner(const GameData& record) {
  auto& files = SaveFiles::Get();
  const std::string& path = record.DataPath();
  const std::string backup = DataArchiveManager::BackupOf(path);
  std::string target = ArchivePath(record.userID);
  // Takes the first free name, so that no record of the owner is overwritten: GameData.sav, then
  // GameData.sav.moved1, then GameData.sav.moved2.
  for (int i = 1; files.Exists(target); ++i) target = Format("{0}.moved{1}", ArchivePath(record.userID), i);
  try {
    files.MakeFolder(FolderOf(target));
    if (files.Exists(backup)) {
      // At no moment is there none: the next start would begin anew, and not look at the backup.
      files.Replace(target, files.Read(path).value());
      // Puts the backup over the other account's file in one step, which also uses the backup up.
      // A second call for the same path therefore takes the plain rename below.
      files.Rename(backup, path);
    } else {
      files.Rename(path, target);
    }
    return true;
  } catch (const std::exception& error) {
    Log::Error("'{0}' belongs to account {1} and can't be moved there: {2}", path, record.userID,
               error.what());
    return false;
  }
}

bool GameDataTool::ReturnOthersArchives() {
  const int uid = AccountManager::Instance().m_uid;
  // The second one is only looked at, and taken over, where the first is missing.
  for (const std::string& path : {ArchivePath(uid), InDataFolder(kGameData)}) {
    // Loads again after each handover, because a backup may have come into the place. If the
    // folder of account 5 holds a record of 7 with one of 5 as backup, the first pass gives the
    // file to 7 and the second finds 5 and ends. With errorCreateNew false, a missing file ends
    // the loop instead of becoming a fresh record.
    while (const auto record = DataArchiveManager::Instance().LoadByPath<GameData>(path, false)) {
      if (record->userID == uid) return true;
      if (!GiveToOwner(*record)) return false;
    }
    if (SaveFiles::Get().Exists(path)) return true;  // it can't be read, whosever it is
  }
  return true;
}

Task<> GameDataTool::InitAccountData() {
  GameDataTool& tool = Instance();
  const int uid = AccountManager::Instance().m_uid;
  tool.data = DataArchiveManager::Instance().LoadByPathHistories<GameData>(
      {ArchivePath(uid), InDataFolder(kGameData)});
  // The file at the earlier location couldn't be moved. HasData stays false, so callers have to
  // check it after this task.
  if (!tool.data) co_return;
  if (tool.data->userID != uid) {
    GiveToOwner(*tool.data);
    // Let go only after GiveToOwner, which works on a reference to this record and to its path.
    tool.data = nullptr;
    co_return;
  }
  // From here on the record is in place, which the following steps rely on. They run at each load,
  // so a starting trap added to the settings later reaches existing records too.
  tool.data->Season = GlobalSetting::Get().CurrentSeason;
  UnlockLevel(201);
  for (const int trap : GlobalSetting::Get().InitTrapIDs) ViewNewTrapTips(trap);
  tool.m_dataChecker->Init();
  AchievementManager::Instance().Init();
  EventManager_::Instance().DispatchEvent<ArchiveEvent::Load>();
  UpdateTrapPropertyLevel();
}

// Pointers and references got from the old record, as through Record(), mustn't be used after
// this, since the tool lets go of it here.
void GameDataTool::Reset() {
  if (!HasData()) return;
  const auto fresh = std::make_shared<GameData>();
  // A record made by hand has to be told its file; the old one still knows it, so this comes
  // before the exchange.
  fresh->SetDataPath(Data().DataPath());
  Instance().data = fresh;
  ClearNewUserEventFlag();
  // Save does nothing while another write runs, so without the wait the fresh record might not
  // reach the disk.
  DataArchiveManager::Instance().WaitForWrite();
  DataArchiveManager::Instance().Save(*fresh);
  ClearBreakLevelData();
}

void GameDataTool::ClearAccountData() {
  GameDataTool& tool = Instance();
  if (tool.m_isBreakLevelKept && IsUnsaved()) {  // the next login brings the older record, and its level
    // Reads the file again, which replaces the level held in memory by the one last written.
    tool.breakLevelData = LoadRecord<BreakLevelData>("BreakLevelData.sav");
    tool.m_isBreakLevelKept = false;
  }
  tool.data = nullptr;
}

void GameDataTool::ClearNewUserEventFlag() {
  ProfilerData* flags = Instance().profilerData.get();
  if (!flags) return;
  flags->NewUserEventFlag = 0;
  flags->NewUserEventFlagGreatherThan64 = 0;
}

// With odd 1 and sum 4, a random value of 0.2 gives 0.8 and succeeds, while 0.5 gives 2 and fails:
// about one in four.
bool GameDataTool::GetRandom(float odd, float sum) { return odd >= Random::Value() * sum; }
void GameDataTool::Print() { Log::Info("{0}", Data().ToString()); }

// The account cached on the device

std::pair<AccountType, std::string> GameDataTool::GetAccountIDCache() {
  const AccountData& account = *Instance().accountData;
  return {AccountType(account.AccountType), account.AccountID};
}

// Changes the record in memory and sets the login time as well; writing it is a separate step,
// SaveAccountData.
void GameDataTool::SetAccountID(std::string accountID, AccountType accountType) {
  AccountData& account = *Instance().accountData;
  account.AccountID = std::move(accountID);
  account.AccountType = static_cast<int>(accountType);
  account.LoginTimeStamp = GameFunction::GetTimeStamp();
}

// Empties the id alone. The account's type, login time and profile stay cached.
void GameDataTool::ClearAccountID() { Instance().accountData->AccountID.clear(); }
int64_t GameDataTool::GetAccountLoginTimeStamp() { return Instance().accountData->LoginTimeStamp; }
void GameDataTool::ForgetLogin() { Instance().accountData->LoginTimeStamp = 0; }
void GameDataTool::CacheAccount(int uid, std::string nickname, std::string avatar) {
  Instance().accountData->BaseInfo = {uid, std::move(nickname), std::move(avatar)};
}
const AccountBaseInfo& GameDataTool::GetAccountCacheInfo() { return Instance().accountData->BaseInfo; }

int GameDataTool::GetCurrentAssetVersion() { return Preferences::GetInt(kAssetVersion); }
void GameDataTool::SetCurrentAssetVersion(int version) { Preferences::SetInt(kAssetVersion, version); }

// A level left in the middle

void GameDataTool::SetBreakLevelData(int stageID, LevelMode levelMode, const LevelPropertyData& level,
                                     const PlacedTrapData& traps, const LevelExtraData& extra) {
  if (EditInfo::Instance().isTerrainEditMode) return;  // a designer's test: the player's own level waits
  BreakLevelData& data = *Instance().breakLevelData;
  data.BreakLevelIndex = stageID;
  data.LevelMode = static_cast<int>(levelMode);
  // The build and the account are stored with the level, because CheckIsHoldingBreakLevelData
  // accepts it only when both still match.
  data.VersionCode = VersionCode::Code();
  data.UseID = AccountManager::Instance().m_uid;
  data.LevelPropertyData = level;
  data.PlacedTrapData = traps;
  data.LevelExtraData = extra;
  SaveBreakLevelData();
}

void GameDataTool::ClearBreakLevelData() {
  if (EditInfo::Instance().isTerrainEditMode) return;
  BreakLevelData& data = *Instance().breakLevelData;
  // The index of -1 marks the record as empty. Mode, properties and traps keep their old values,
  // so ask CheckIsHoldingBreakLevelData before reading them.
  data.BreakLevelIndex = -1;
  data.VersionCode = 0;
  data.UseID = 0;
  SaveBreakLevelData();
}

void GameDataTool::GiveBreakLevelData(int fromAccount, int toAccount) {
  BreakLevelData& data = *Instance().breakLevelData;
  if (data.UseID != fromAccount) return;
  data.UseID = toAccount;
  SaveBreakLevelData();
}

// More than a question: a level that doesn't match is cleared, and that is written to the disk. In
// terrain edit mode the clearing is skipped, but the answer is still false.
bool GameDataTool::CheckIsHoldingBreakLevelData() {
  const BreakLevelData& data = *Instance().breakLevelData;
  if (data.VersionCode == VersionCode::Code() && data.UseID == AccountManager::Instance().m_uid)
    return data.BreakLevelIndex >= 0;
  ClearBreakLevelData();
  return false;
}

int GameDataTool::GetBreakLevelID() { return Instance().breakLevelData->BreakLevelIndex; }
LevelMode GameDataTool::GetBreakLevelMode() {
  const int mode = Instance().breakLevelData->LevelMode;
  // The mode is stored as a plain number, so one outside 0 to 2, such as 3, is read as Easy.
  return mode >= 0 && mode <= 2 ? LevelMode(mode) : LevelMode::Easy;
}
// The reference points into the record that the tool holds, as do those of the two getters below.
// It changes with the next SetBreakLevelData, and mustn't be kept across ClearAccountData, which
// may load another record.
const LevelPropertyData& GameDataTool::GetBreakLevelPropertyData() {
  return Instance().breakLevelData->LevelPropertyData;
}
const PlacedTrapData& GameDataTool::GetBreakPlacedTrapDataData() {
  return Instance().breakLevelData->PlacedTrapData;
}
const LevelExtraData& GameDataTool::GetBreakLevelExtraData() {
  return Instance().breakLevelData->LevelExtraData;
}

}  // namespace game
