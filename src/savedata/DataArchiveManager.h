// Where save records become files and files become records. A save never leaves a file half written, keeps
// the previous content as a backup, and an archive that can't be read is set aside, not lost.
#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "core/TSingleton.h"
#include "engine/scene/Task.h"
#include "savedata/ASaveableData.h"

namespace game {

class DataArchiveManager : public TSingleton<DataArchiveManager> {
 public:
  ~DataArchiveManager() { WaitForWrite(); }

  // Writes the record within the call; does nothing while another write runs.
  void Save(const ASaveableData& data);
  // Takes the record's content now and writes it on a worker; skipped while another write runs.
  // isPart: the record on the disk with a few changes, while the player's own has more.
  Task<> SaveAsync(const ASaveableData& data, bool isPart = false);
  // Gives an archive a new content. What it held becomes its backup, if it was sound.
  static void Replace(const std::string& path, const std::string& bytes);
  static std::string BackupOf(const std::string& path) { return path + ".bcp"; }
  // Blocks until the write that runs has ended.
  void WaitForWrite() const { m_isSaving.wait(true); }
  bool IsSaving() const { return m_isSaving; }
  // False when the last write has failed, as on a full disk.
  bool CanWrite() const { return m_canWrite; }
  // What lies on the disk is older than the record, as its last write has failed.
  bool IsUnwritten(const ASaveableData& data) const {
    WaitForWrite();
    return m_unwritten.contains(data.DataPath());
  }

  // The record stored at the path. What can't be read becomes a fresh record, which is written at once, or
  // none when errorCreateNew is false.
  template <class T>
  std::shared_ptr<T> LoadByPath(const std::string& path, bool errorCreateNew) {
    return std::static_pointer_cast<T>(
        Load(path, errorCreateNew, [] { return std::shared_ptr<ASaveableData>(new T()); }));
  }
  // The current path stands first; a file at an earlier location is moved there. None when that fails.
  template <class T>
  std::shared_ptr<T> LoadByPathHistories(const std::vector<std::string>& filePathHistories) {
    if (!MoveToCurrentPath(filePathHistories)) return nullptr;
    return LoadByPath<T>(filePathHistories[0], true);
  }

  // --- The copy in the cloud, which accounts of providers have (online/cloud/DataArchiveManagerCloud.cpp)
  // ---

  // The player must choose between the two: the copy comes from another device, or is ahead of this one.
  Task<bool> CheckArchiveConflict();
  // There is a copy, and nothing here.
  Task<bool> CheckArchiveUpdate();
  // 0 puts the local archive in the copy's place, 1 the other way round. Else nothing.
  void SolveConflict(int type);
  // In the main scene, where it goes first.
  void DownloadCloudArchive();
  bool IsNeedDownload = false;  // the copy is wanted, and isn't loaded yet: nothing may take its place
  // Nor while the player hasn't chosen between the two.
  bool MayReplaceCopy() const { return !IsNeedDownload && !m_isUnsettled; }
  // For an upload that nobody has asked for. What another device has stored since is put aside first; it
  // stays when it has more levels or candy, until the player chooses.
  Task<> UploadUnasked(std::function<void(bool isSuccess)> onCompleted,
                       std::function<void(int percent)> onProgress);

 private:
  friend class TSingleton<DataArchiveManager>;
  DataArchiveManager();
  using MakeRecord = std::shared_ptr<ASaveableData> (*)();

  std::shared_ptr<ASaveableData> Load(const std::string& path, bool errorCreateNew, MakeRecord make);
  std::shared_ptr<ASaveableData> ReadOrBackup(const std::string& path, MakeRecord make);
  std::shared_ptr<ASaveableData> CreateNew(const std::string& path, const std::string& ending,
                                           MakeRecord make);
  void WriteFirst(const ASaveableData& record);
  bool MoveToCurrentPath(const std::vector<std::string>& paths);
  void EndWrite(const std::string& path, bool isWritten, bool isPart);

  Task<> OverrideCloudArchive();
  Task<> OnDownloadCloudArchive(bool isSuccess);
  void GoOnOffline();
  void OnLogoutAccount();

  std::atomic<bool> m_isSaving = false;
  std::atomic<bool> m_canWrite = true;
  std::set<std::string> m_unwritten;  // paths; only the one who saves changes it
  bool m_isUnsettled = false;
  std::string m_askedCopy;  // the sum of the copy that the player was asked about last
  std::string m_takenCopy;  // of the one that this device has gone on with
};

}  // namespace game
