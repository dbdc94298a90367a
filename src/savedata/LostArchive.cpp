/*
 * Hands the progress saved under one account number to another: it loads the old record, renumbers
 * it and saves it in the new account's folder. The search for the record comes first, then the
 * target folder is cleared and the record saved, and an interrupted level follows last. A folder
 * that can't be cleared or a record that stays unwritten ends this with false before the next
 * step.
 */
#include "savedata/LostArchive.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/DeviceRecords.h"
#include "savedata/GameData.h"
#include "savedata/GameDataTool.h"

namespace game {

namespace {

namespace fs = std::filesystem;

fs::path FolderOfAccount(int uid) { return fs::path(Application::DataFolder()) / ToText(uid); }

std::shared_ptr<GameData> ArchiveOf(int uid) {
  if (!GameDataTool::ExistLocalArchive(uid)) return nullptr;
  const std::string path = FolderOfAccount(uid) / "GameData.sav";
  const auto record = DataArchiveManager::Instance().LoadByPath<GameData>(path, false);
  // The number inside must match the folder's, so a record lying under another account's number
  // counts as none.
  const bool isSound = record && record->Status() != ArchiveStatus::Rebuild && record->userID == uid;
  return isSound ? record : nullptr;
}

// Of the account that logged in last. Where the device doesn't know which one that was, what was saved last.
std::shared_ptr<GameData> FindLast() {
  // A known account is the only candidate: if its archive is absent or unsound, the result is null
  // and no other folder is searched.
  if (const int known = GameDataTool::GetAccountCacheInfo().UID) return ArchiveOf(known);
  std::shared_ptr<GameData> latest;
  std::error_code none;
  for (const auto& folder : fs::directory_iterator(Application::DataFolder(), none)) {
    int owner = 0;
    if (!ParseInt(folder.path().filename().string(), owner)) continue;
    const auto record = ArchiveOf(owner);
    if (record && (!latest || record->SaveTimeStamp > latest->SaveTimeStamp)) latest = record;
  }
  return latest;
}

}  // namespace

bool LostArchive::TakeOver(int uid) {
  // Must run before MakeRoom, which would move the account's own archive out of the search.
  const auto last = FindLast();
  if (last && last->userID == uid) return true;  // another server has begun to count anew
  if (!MakeRoom(uid)) return false;
  if (!last) return true;
  const int before = std::exchange(last->userID, uid);
  last->SetDataPath(FolderOfAccount(uid) / "GameData.sav");
  auto& archives = DataArchiveManager::Instance();
  archives.Save(*last);
  if (archives.IsUnwritten(*last)) return false;
  Log::Info("Account {0} goes on with the progress of account {1}.", uid, before);
  GameDataTool::GiveBreakLevelData(before, uid);
  return true;
}

bool LostArchive::MakeRoom(int uid) {
  const fs::path folder = FolderOfAccount(uid);
  std::error_code error;
  if (!fs::exists(folder, error)) return true;
  fs::path aside;
  // Counts up to the first free name: where 7.moved1 exists, folder 7 becomes 7.moved2, so earlier
  // ones stay.
  for (int i = 1; aside.empty() || fs::exists(aside, error); ++i)
    aside = Format("{0}.moved{1}", folder.string(), i);
  fs::rename(folder, aside, error);
  if (error) Log::Error("'{0}' can't be moved aside: {1}", folder.string(), error.message());
  return !error;
}

}  // namespace game
