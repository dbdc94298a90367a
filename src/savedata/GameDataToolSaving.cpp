// The facade's writing of archives, the copy in the cloud, and archives in short.
#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "config/ROIGlobalConfig.h"
#include "core/GameFunction.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "online/AccountManager.h"
#include "online/cloud/OSSController.h"
#include "savedata/ArchiveSampleInfo.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/DeviceRecords.h"
#include "savedata/GameData.h"
#include "savedata/GameDataTool.h"
#include "savedata/SaveFiles.h"
#include "savedata/ValueOf.h"

namespace game {

namespace {

constexpr const char* kGameData = "GameData.sav";
constexpr const char* kCloudCopy = ".cld";

// A save that the game has asked for is never dropped because another one runs.
void WriteNow(const ASaveableData* data) {
  if (!data) return;
  DataArchiveManager::Instance().WaitForWrite();
  DataArchiveManager::Instance().Save(*data);
}

void Stamp(GameData& data, bool isManualSave) {
  data.SaveType = isManualSave ? 1 : 0;
  data.SaveTimeStamp = GameFunction::GetTimeStamp();
}

int NumberOf(const OrderedMap<std::string, std::string>& pairs, const std::string& name) {
  int number = 0;
  ParseInt(ValueOf(pairs, name), number);
  return number;
}

// Lends the facade another record than the player's own. It takes that back whatever happens.
struct Loan {
  Loan(std::shared_ptr<GameData>& place, std::shared_ptr<GameData> record)
      : place(place), own(std::exchange(place, std::move(record))) {}
  ~Loan() { place = own; }
  std::shared_ptr<GameData>& place;
  const std::shared_ptr<GameData> own;
};

// An archive that has come from elsewhere; none when the account can't go on with it.
std::shared_ptr<GameData> ReadForeign(const std::string& path, int uid) {
  const auto record = DataArchiveManager::Instance().LoadByPath<GameData>(path, false);
  const bool isUsable = record && record->Status() != ArchiveStatus::Rebuild && record->userID == uid;
  return isUsable ? record : nullptr;
}

}  // namespace

void GameDataTool::CheckUpdate(GameData& record) {
  const Loan loan(Instance().data, {std::shared_ptr<void>(), &record});  // it stays with its owner
  Update_v17();
}

void GameDataTool::Save(bool isManualSave) {
  if (!HasData()) return;
  Stamp(Data(), isManualSave);
  WriteNow(&Data());
}

void GameDataTool::SaveSettingData() { WriteNow(Instance().settingData.get()); }
void GameDataTool::SaveAccountData() { WriteNow(Instance().accountData.get()); }
void GameDataTool::SaveProfilerData() { WriteNow(Instance().profilerData.get()); }
void GameDataTool::SaveBreakLevelData() { WriteNow(Instance().breakLevelData.get()); }

Task<> GameDataTool::SaveAsync(bool isManualSave, std::function<void()> onCompleted) {
  while (DataArchiveManager::Instance().IsSaving()) co_await NextFrame();
  if (HasData()) {
    Stamp(Data(), isManualSave);
    co_await DataArchiveManager::Instance().SaveAsync(Data());
  }
  if (onCompleted) onCompleted();
}

void GameDataTool::SaveAndUploadAsync(bool isManualSave, OnCompleted onCompleted, OnProgress onProgress) {
  if (!HasData()) {
    if (onCompleted) onCompleted(false);
    return;
  }
  SaveAsync(isManualSave, [onCompleted, onProgress] { Upload(onCompleted, onProgress); });
}

bool GameDataTool::ExistLocalArchive(int id) { return SaveFiles::Get().Exists(ArchivePath(id)); }

// The cloud copy

Task<bool> GameDataTool::Upload(OnCompleted onCompleted, OnProgress onProgress) {
  OSSController* storage = Instance().m_ossController;
  // The player may have logged out while the archive was written, or have chosen the copy in the cloud.
  if (!HasData() || !storage || !AccountManager::Instance().IsBind() ||
      DataArchiveManager::Instance().IsNeedDownload) {
    if (onCompleted) onCompleted(false);
    co_return false;
  }
  const OrderedMap<std::string, std::string> pairs{{"device", Device::Id()},
                                                   {"level", ToText(GetPassedLevel())},
                                                   {"candy", ToText(GetTotalCandyCount())},
                                                   {"coin", ToText(GetCoin())},
                                                   {"deposite", ToText(GetDeposite())}};
  const bool hasStarted = co_await storage->Upload(Data().DataPath(), pairs, onCompleted, onProgress);
  co_return hasStarted;
}

Task<> GameDataTool::BackupCloud(OnCompleted onCompleted) {
  OSSController* storage = Instance().m_ossController;
  if (storage && AccountManager::Instance().IsBind())
    co_await storage->Backup(kGameData, onCompleted);
  else if (onCompleted)
    onCompleted(true);
}

Task<bool> GameDataTool::Download(OnCompleted onCompleted, OnProgress onProgress) {
  OSSController* storage = Instance().m_ossController;
  if (!storage) {
    onCompleted(false);
    co_return false;
  }
  const int uid = AccountManager::Instance().m_uid;
  const std::string local = ArchivePath(uid), downloaded = local + kCloudCopy;
  const OnCompleted takeOver = [=](bool isSuccess) {
    std::shared_ptr<GameData> record;
    try {
      if (isSuccess) record = ReadForeign(downloaded, uid);
      if (record) DataArchiveManager::Replace(local, SaveFiles::Get().Read(downloaded).value());
    } catch (const std::exception& error) {
      Log::Error("The cloud copy can't take the local archive's place: {0}", error.what());
      record = nullptr;
    }
    // A save that comes before the new archive is loaded must not bring the old one back.
    if (record && HasData() && Data().userID == uid) {
      record->SetDataPath(local);
      Instance().data = record;
    }
    onCompleted(record != nullptr);
  };
  const bool hasStarted = co_await storage->Download(kGameData, downloaded, takeOver, onProgress);
  co_return hasStarted;
}

Task<ArchiveSampleInfo> GameDataTool::GetCloudArchiveSampleInfo() {
  ArchiveSampleInfo info;
  OSSController* storage = Instance().m_ossController;
  if (!storage) co_return info;
  const std::optional<StoredObjectMetadata> stored = co_await storage->GetMetadata(kGameData);
  if (!stored) co_return info;
  info.ModifyDate = stored->lastModified;
  info.MD5 = ValueOf(stored->pairs, "md5");
  info.Device = ValueOf(stored->pairs, "device");
  info.Level = NumberOf(stored->pairs, "level");
  info.Candy = NumberOf(stored->pairs, "candy");
  info.Coin = NumberOf(stored->pairs, "coin");
  info.Deposite = NumberOf(stored->pairs, "deposite");
  co_return info;
}

ArchiveSampleInfo GameDataTool::GetLocalArchiveSampleInfo() {
  GameDataTool& tool = Instance();
  const std::string path = ArchivePath(AccountManager::Instance().m_uid);
  const auto record = DataArchiveManager::Instance().LoadByPath<GameData>(path, false);
  ArchiveSampleInfo info;
  if (!record) return info;

  const Loan loan(tool.data, record);  // the questions below are asked of the facade's own
  info.Candy = GetTotalCandyCount();
  info.Level = GetPassedLevel();
  info.Coin = GetCoin();
  info.Deposite = GetDeposite();
  info.Device = Device::Id();
  info.ModifyDate = record->SaveTimeStamp;
  info.SaveType = record->SaveType;
  if (const auto bytes = SaveFiles::Get().Read(path)) info.MD5 = GameFunction::GetMD5(*bytes);
  return info;
}

// The player's progress in numbers

int GameDataTool::GetTotalCandyCount() {
  int total = 0;
  for (const LevelInfo& level : CfgManager::GetTable<LevelInfoTable>()) {
    const int easy = GetCandyCount(LevelMode::Easy, level.ID),
              normal = GetCandyCount(LevelMode::Normal, level.ID);
    if (level.CandyRewardMode.x == 1) total += easy + normal;
    if (level.CandyRewardMode.x == 2) total += std::max(easy, normal);
    if (level.CandyRewardMode.y != 0) total += GetCandyCount(LevelMode::Hard, level.ID);
  }
  return total;
}

int GameDataTool::GetPassedLevel() {
  const std::vector<int> levels = LevelInfoTableExtension::GetMasterLevels();
  const auto isPassed = [](int id) { return GetLevelState(id); };
  return static_cast<int>(std::ranges::find_if_not(levels, isPassed) - levels.begin());
}

int GameDataTool::GetCoin() { return GetROIItemCount(ROIGlobalConfig::Get().CoinItemID); }
int GameDataTool::GetDeposite() { return GetROIItemCount(ROIGlobalConfig::Get().DepositeItemID); }

}  // namespace game
