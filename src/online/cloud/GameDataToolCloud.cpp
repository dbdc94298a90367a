// The facade's copy of the player's archive in the cloud.
#include "core/events/AccountEvent.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/scene/SceneObject.h"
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

constexpr const char* kArchive = "GameData.sav";
// The download lands beside the local archive under this suffix, so a failed or unusable one
// leaves the local file as it was.
constexpr const char* kCloudCopy = ".cld";

int NumberOf(const OrderedMap<std::string, std::string>& pairs, const std::string& name) {
  int number = 0;
  ParseInt(ValueOf(pairs, name), number);
  return number;
}

// An archive that has come from elsewhere; none when the account can't go on with it.
std::shared_ptr<GameData> ReadForeign(const std::string& path, int uid) {
  // Loading alone isn't enough: a record whose status is Rebuild, or whose userID isn't the
  // account's, is turned down like one that can't be loaded.
  const auto record = DataArchiveManager::Instance().LoadByPath<GameData>(path, false);
  const bool isUsable = record && record->Status() != ArchiveStatus::Rebuild && record->userID == uid;
  return isUsable ? record : nullptr;
}

}  // namespace

void GameDataTool::InitOSS() {
  OSSController* storage = FindComponent<OSSController>();
  if (!storage) storage = &SceneObject::Create("OSSController").Add<OSSController>();
  storage->Init();
  Instance().m_ossController = storage;
}

void GameDataTool::OnLogin(const AccountEvent::Login& event) {
  // InitOSS has to come before the login: without a storage the uid is dropped here, and the
  // controller goes by the uid it was last given.
  if (event.IsSuccess && m_ossController) m_ossController->SetUser(AccountManager::Instance().m_uid);
}

Task<bool> GameDataTool::Upload(OnCompleted onCompleted, OnProgress onProgress) {
  OSSController* storage = Instance().m_ossController;
  // The player may have logged out while the archive was written, or have chosen the copy in the cloud. And
  // what couldn't be written isn't in the file.
  if (!HasData() || !storage || !AccountManager::Instance().IsBind() ||
      !DataArchiveManager::Instance().MayReplaceCopy() ||
      DataArchiveManager::Instance().IsUnwritten(Data())) {
    if (onCompleted) onCompleted(false);
    co_return false;
  }
  // These travel as the object's metadata, so GetCloudArchiveSampleInfo can fill a summary without
  // fetching the archive. It reads them by the same names; one changed here alone would be lost
  // there.
  const OrderedMap<std::string, std::string> pairs{{"device", Device::Id()},
                                                   {"level", ToText(GetPassedLevel())},
                                                   {"candy", ToText(GetTotalCandyCount())},
                                                   {"coin", ToText(GetCoin())},
                                                   {"deposite", ToText(GetDeposite())}};
  const bool hasStarted = co_await storage->Upload(Data().DataPath(), pairs, onCompleted, onProgress);
  co_return hasStarted;
}

Task<> GameDataTool::BackupCloud(OnCompleted onCompleted) {
  // Without a storage or a bound account the completion hears true, so whoever waits for the
  // backup before going on isn't held up.
  OSSController* storage = Instance().m_ossController;
  if (storage && AccountManager::Instance().IsBind())
    co_await storage->Backup(kArchive, onCompleted);
  else if (onCompleted)
    onCompleted(true);
}

Task<bool> GameDataTool::Download(OnCompleted onCompleted, OnProgress onProgress) {
  OSSController* storage = Instance().m_ossController;
  if (!storage) {
    onCompleted(false);
    co_return false;
  }
  // The uid is fixed before the first wait, so the path, the check of the record and the swap
  // below all mean the account that asked.
  const int uid = AccountManager::Instance().m_uid;
  const std::string local = ArchivePath(uid), downloaded = local + kCloudCopy;
  // Captures by copy, because it can run after Download itself has returned.
  const OnCompleted takeOver = [=](bool isSuccess) {
    std::shared_ptr<GameData> record;
    try {
      // The local file is replaced only by a record that ReadForeign has accepted. If reading or
      // replacing throws, the record is dropped, so the steps below are skipped and the completion
      // hears false.
      if (isSuccess) record = ReadForeign(downloaded, uid);
      if (record) DataArchiveManager::Replace(local, SaveFiles::Get().Read(downloaded).value());
    } catch (const std::exception& error) {
      Log::Error("The cloud copy can't take the local archive's place: {0}", error.what());
      record = nullptr;
    }
    // A save that comes before the new archive is loaded must not bring the old one back.
    if (record && HasData() && Data().userID == uid) {
      // The record was loaded from the .cld file; from here on its path has to be that of the
      // local archive, since Upload reads the file that DataPath names.
      record->SetDataPath(local);
      Instance().data = record;
    }
    // A level left in the middle belonged to the progress that is gone.
    if (record && Instance().breakLevelData->UseID == uid) ClearBreakLevelData();
    onCompleted(record != nullptr);
  };
  const bool hasStarted = co_await storage->Download(kArchive, downloaded, takeOver, onProgress);
  co_return hasStarted;
}

// An empty result means that there is no copy, or that the storage is absent, switched off or
// offline; FileSaveView knows it by the empty MD5. A failed query throws instead.
Task<ArchiveSampleInfo> GameDataTool::GetCloudArchiveSampleInfo() {
  ArchiveSampleInfo info;
  OSSController* storage = Instance().m_ossController;
  if (!storage) co_return info;
  const std::optional<StoredObjectMetadata> stored = co_await storage->GetMetadata(kArchive);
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

}  // namespace game
