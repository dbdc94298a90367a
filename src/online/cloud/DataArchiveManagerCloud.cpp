// Which of two archives is the player's: the one on this device, or its copy in the cloud.
#include "core/EventManager_.h"
#include "core/UIViewName.h"
#include "core/events/AccountEvent.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "online/AccountManager.h"
#include "online/ServerManager.h"
#include "online/cloud/DownloadArchiveFailView.h"
#include "online/cloud/DownloadArchiveView.h"
#include "savedata/ArchiveSampleInfo.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/GameDataTool.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/dialogs/MaskView.h"
#include "ui/dialogs/WaitView.h"

namespace game {

namespace {

constexpr int UPLOAD_RETRY_TIMES = 5;

bool HasCloud() { return !ServerManager::Instance().IsOffline && AccountManager::Instance().IsBind(); }
bool HasLocalArchive() { return GameDataTool::ExistLocalArchive(AccountManager::Instance().m_uid); }

Task<bool> Upload() {
  const TaskSource<bool> end;
  GameDataTool::Upload([end](bool isSuccess) { end.SetResult(isSuccess); });
  return end.GetTask();
}
Task<bool> Backup() {
  const TaskSource<bool> end;
  GameDataTool::BackupCloud([end](bool isSuccess) { end.SetResult(isSuccess); });
  return end.GetTask();
}

bool IsForeign(const ArchiveSampleInfo& cloud) { return cloud.Device != Device::Id(); }

bool HasMore(const ArchiveSampleInfo& cloud) {
  const ArchiveSampleInfo local = GameDataTool::GetLocalArchiveSampleInfo();
  // Without a sum the local one can't be read: the game would begin anew, and upload that over the copy.
  return local.MD5.empty() || local.Level < cloud.Level || local.Candy < cloud.Candy;
}

bool IsAhead(const ArchiveSampleInfo& cloud) {
  return !cloud.MD5.empty() && HasLocalArchive() && (IsForeign(cloud) || HasMore(cloud));
}

// Whether it succeeds within the tries, for the account that began it.
Task<bool> Try(Task<bool> (*work)()) {
  const int uid = AccountManager::Instance().m_uid;
  for (int i = 0; i < UPLOAD_RETRY_TIMES && uid == AccountManager::Instance().m_uid; ++i) {
    const bool isSuccess = co_await work();
    if (isSuccess) co_return true;
  }
  co_return false;
}

}  // namespace

DataArchiveManager::DataArchiveManager() {
  EventManager_::Instance().AddEventListener<AccountEvent::Logout>(
      {this, &DataArchiveManager::OnLogoutAccount});
}

// What was asked about this account must not be answered for the next one.
void DataArchiveManager::OnLogoutAccount() {
  IsNeedDownload = m_isUnsettled = false;
  m_askedCopy.clear();
  for (const char* view :
       {UIViewName::FileSaveView, UIViewName::DownloadArchiveView, UIViewName::DownloadArchiveFailView})
    UIManager::CloseView(view);
}

Task<bool> DataArchiveManager::CheckArchiveConflict() {
  if (!HasCloud()) co_return false;
  const ArchiveSampleInfo cloud = co_await GameDataTool::GetCloudArchiveSampleInfo();
  m_isUnsettled = IsAhead(cloud);
  if (m_isUnsettled) m_askedCopy = cloud.MD5;
  co_return m_isUnsettled;
}

Task<bool> DataArchiveManager::CheckArchiveUpdate() {
  if (!HasCloud() || HasLocalArchive()) co_return false;
  const ArchiveSampleInfo cloud = co_await GameDataTool::GetCloudArchiveSampleInfo();
  co_return !cloud.MD5.empty();
}

void DataArchiveManager::SolveConflict(int type) {
  if (type != 0 && type != 1) return;
  m_isUnsettled = false;
  if (type == 1) return DownloadCloudArchive();
  IsNeedDownload = false;
  GameDataTool::Save(false);
  OverrideCloudArchive();
}

// The copy is only replaced once it has been put aside.
Task<> DataArchiveManager::OverrideCloudArchive() {
  const bool isKept = co_await Try(&Backup);
  if (isKept) co_await Try(&Upload);
}

Task<> DataArchiveManager::UploadUnasked(std::function<void(bool)> onCompleted,
                                         std::function<void(int)> onProgress) {
  bool isFree = MayReplaceCopy();
  try {
    ArchiveSampleInfo cloud;
    if (isFree && HasCloud()) cloud = co_await GameDataTool::GetCloudArchiveSampleInfo();
    if (IsAhead(cloud) && cloud.MD5 != m_takenCopy) {
      // Newer progress of another device is only replaced once the player has chosen.
      isFree = !IsForeign(cloud) || !HasMore(cloud) || cloud.MD5 == m_askedCopy;
      if (isFree) isFree = co_await Backup();
    }
  } catch (const std::exception&) {
    isFree = false;  // the storage has logged why
  }
  if (isFree)
    GameDataTool::Upload(onCompleted, onProgress);
  else if (onCompleted)
    onCompleted(false);
}

void DataArchiveManager::DownloadCloudArchive() {
  IsNeedDownload = true;
  if (SceneManager::Instance().SceneIndex() == SceneIndex::MainScene) {
    const DownloadArchiveView::Params params{{this, &DataArchiveManager::OnDownloadCloudArchive}};
    UIManager::OpenView(UIViewName::DownloadArchiveView, params);
    return;
  }
  // The main scene goes on with it.
  MaskView::Cover([] { SceneManager::Instance().ChangeScene(SceneState::MainScene, -3); });
}

Task<> DataArchiveManager::OnDownloadCloudArchive(bool isSuccess) {
  if (!IsNeedDownload) co_return;  // the player has logged out
  if (isSuccess) {
    const OpenedView wait = UIManager::OpenView<WaitView>({.Duration = -1});
    try {
      m_takenCopy = GameDataTool::GetLocalArchiveSampleInfo().MD5;
      co_await GameDataTool::InitAccountData();
    } catch (const std::exception& error) {
      Log::Error("The archive from the cloud can't be loaded: {0}", error.what());
      isSuccess = false;
    }
    UIManager::CloseView(wait);
    isSuccess = isSuccess && GameDataTool::HasData();
  }
  if (isSuccess) {
    IsNeedDownload = false;
    co_return;
  }
  const DownloadArchiveFailView::Params params{{this, &DataArchiveManager::DownloadCloudArchive},
                                               {this, &DataArchiveManager::GoOnOffline}};
  UIManager::OpenView(UIViewName::DownloadArchiveFailView, params);
}

// With what is here, if need be from the beginning. The copy stays as it is, and the next login asks again.
void DataArchiveManager::GoOnOffline() {
  IsNeedDownload = false;
  m_isUnsettled = true;
  ServerManager::Instance().Offline();
  if (!GameDataTool::HasData()) GameDataTool::InitAccountData();
}

}  // namespace game
