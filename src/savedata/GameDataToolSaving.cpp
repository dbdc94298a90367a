// The facade's writing of archives, and archives in short.
#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "config/ROIGlobalConfig.h"
#include "core/GameFunction.h"
#include "engine/device/Device.h"
#include "online/AccountManager.h"
#include "savedata/ArchiveSampleInfo.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/DeviceRecords.h"
#include "savedata/GameData.h"
#include "savedata/GameDataTool.h"
#include "savedata/SaveFiles.h"

namespace game {

namespace {

// A save that the game has asked for is never dropped because another one runs.
void WriteNow(const ASaveableData* data) {
  if (!data) return;
  DataArchiveManager::Instance().WaitForWrite();
  DataArchiveManager::Instance().Save(*data);
}

// The backup leads to the same account: the one from before the first login would know of none.
void WriteWithBackup(const ASaveableData* account) {
  for (int i = 0; i < 2; ++i) WriteNow(account);
}

// Without the account's record the next start begins a new account, and finds nothing of what is saved.
void WriteIfMissing(const ASaveableData* account) {
  if (account && DataArchiveManager::Instance().IsUnwritten(*account)) WriteWithBackup(account);
}

// Has to come before the write, since GetLocalArchiveSampleInfo reads both values back from the
// file.
void Stamp(GameData& data, bool isManualSave) {
  data.SaveType = isManualSave ? 1 : 0;
  data.SaveTimeStamp = GameFunction::GetTimeStamp();
}

// Lends the facade another record than the player's own. It takes that back whatever happens.
struct Loan {
  // The exchange puts the lent record in and hands the old one to own in one step; the destructor
  // then restores it on early returns and exceptions alike.
  Loan(std::shared_ptr<GameData>& place, std::shared_ptr<GameData> record)
      : place(place), own(std::exchange(place, std::move(record))) {}
  ~Loan() { place = own; }
  std::shared_ptr<GameData>& place;
  const std::shared_ptr<GameData> own;
};

}  // namespace

void GameDataTool::CheckUpdate(GameData& record) {
  // Built on an empty shared_ptr, this one points at the record without counting or deleting it,
  // so the record has to outlive the loan. Update_v17 then reaches it through Data().
  const Loan loan(Instance().data, {std::shared_ptr<void>(), &record});  // it stays with its owner
  Update_v17();
}

void GameDataTool::Save(bool isManualSave) {
  if (!HasData()) return;
  WriteIfMissing(Instance().accountData.get());
  Stamp(Data(), isManualSave);
  WriteNow(&Data());
  // Comes last: break-level data held back for the sake of an unsaved record can go out only after
  // that record is written.
  CatchUpBreakLevelData();
}

bool GameDataTool::IsUnsaved() { return HasData() && DataArchiveManager::Instance().IsUnwritten(Data()); }

void GameDataTool::SaveSettingData() { WriteNow(Instance().settingData.get()); }
void GameDataTool::SaveAccountData() { WriteWithBackup(Instance().accountData.get()); }
void GameDataTool::SaveProfilerData() { WriteNow(Instance().profilerData.get()); }

void GameDataTool::KeepBreakLevelData() { Instance().m_isBreakLevelKept = IsUnsaved(); }

void GameDataTool::SaveBreakLevelData() {
  bool& isKept = Instance().m_isBreakLevelKept;
  // The data is held back only while the flag is set and the record is still unsaved. Once either
  // ends, the flag falls and the data is written; KeepBreakLevelData can set it again.
  isKept = isKept && IsUnsaved();
  if (!isKept) WriteNow(Instance().breakLevelData.get());
}

void GameDataTool::CatchUpBreakLevelData() {
  const GameDataTool& tool = Instance();
  if (tool.m_isBreakLevelKept || DataArchiveManager::Instance().IsUnwritten(*tool.breakLevelData))
    SaveBreakLevelData();
}

Task<> GameDataTool::SaveAsync(bool isManualSave, std::function<void()> onCompleted) {
  while (DataArchiveManager::Instance().IsSaving()) co_await NextFrame();
  // Asked after the wait, because the record may be gone by then. A given onCompleted is called in
  // either case.
  if (HasData()) {
    WriteIfMissing(Instance().accountData.get());
    Stamp(Data(), isManualSave);
    co_await DataArchiveManager::Instance().SaveAsync(Data());
    CatchUpBreakLevelData();
  }
  if (onCompleted) onCompleted();
}

void GameDataTool::SaveAndUploadAsync(bool isManualSave, OnCompleted onCompleted, OnProgress onProgress) {
  if (!HasData()) {
    if (onCompleted) onCompleted(false);
    return;
  }
  // The upload starts in the callback, so it follows the save. Both handlers are captured by
  // value, as this method may return before the save ends.
  SaveAsync(isManualSave, [onCompleted, onProgress] {
    DataArchiveManager::Instance().UploadUnasked(onCompleted, onProgress);
  });
}

bool GameDataTool::ExistLocalArchive(int id) { return SaveFiles::Get().Exists(ArchivePath(id)); }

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
  // Taken over the file's bytes as they lie on disk, not over the loaded record.
  if (const auto bytes = SaveFiles::Get().Read(path)) info.MD5 = GameFunction::GetMD5(*bytes);
  return info;
}

// The player's progress in numbers

int GameDataTool::GetTotalCandyCount() {
  int total = 0;
  for (const LevelInfo& level : CfgManager::GetTable<LevelInfoTable>()) {
    const int easy = GetCandyCount(LevelMode::Easy, level.ID),
              normal = GetCandyCount(LevelMode::Normal, level.ID);
    // With 2 candies in Easy and 3 in Normal, x = 1 adds 5 and x = 2 adds 3; another x adds
    // neither. Hard is counted on its own when y is not 0. Stored levels without a row in the
    // table add nothing.
    if (level.CandyRewardMode.x == 1) total += easy + normal;
    if (level.CandyRewardMode.x == 2) total += std::max(easy, normal);
    if (level.CandyRewardMode.y != 0) total += GetCandyCount(LevelMode::Hard, level.ID);
  }
  return total;
}

int GameDataTool::GetPassedLevel() {
  const std::vector<int> levels = LevelInfoTableExtension::GetMasterLevels();
  const auto isPassed = [](int id) { return GetLevelState(id); };
  // The position of the first unpassed master level equals the number passed before it: with four
  // passed, the fifth not and the sixth passed, the answer is 4.
  return static_cast<int>(std::ranges::find_if_not(levels, isPassed) - levels.begin());
}

int GameDataTool::GetCoin() { return GetROIItemCount(ROIGlobalConfig::Get().CoinItemID); }
int GameDataTool::GetDeposite() { return GetROIItemCount(ROIGlobalConfig::Get().DepositeItemID); }

}  // namespace game
