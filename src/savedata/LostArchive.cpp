#include "savedata/LostArchive.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/GameData.h"
#include "savedata/GameDataTool.h"

namespace game {

void LostArchive::TakeOver(int uid) {
  if (GameDataTool::ExistLocalArchive(uid)) return;
  auto& archives = DataArchiveManager::Instance();
  const std::filesystem::path home = Application::DataFolder();
  std::shared_ptr<GameData> latest;
  std::error_code none;
  for (const auto& folder : std::filesystem::directory_iterator(home, none)) {
    int owner = 0;
    if (!ParseInt(folder.path().filename().string(), owner) || !GameDataTool::ExistLocalArchive(owner))
      continue;
    const auto record = archives.LoadByPath<GameData>(folder.path() / "GameData.sav", false);
    if (!record || record->Status() == ArchiveStatus::Rebuild || record->userID != owner) continue;
    if (!latest || record->SaveTimeStamp > latest->SaveTimeStamp) latest = record;
  }
  if (!latest) return;
  Log::Info("Account {0} goes on with the progress of account {1}.", uid, latest->userID);
  latest->userID = uid;
  latest->SetDataPath(home / ToText(uid) / "GameData.sav");
  archives.Save(*latest);
}

}  // namespace game
