#include "savedata/DataArchiveManager.h"

#include <thread>

#include "engine/base/Log.h"
#include "online/AccountManager.h"
#include "savedata/SaveFiles.h"

namespace game {

namespace {

constexpr std::string_view kHeader("\x00\x26\xC6\xB7\x00\x00\x27\x10", 8);  // 2541239 and 10000
constexpr size_t kSignLength = 4;                                           // the second number isn't checked
constexpr char kScramble = 0x5A;  // no secret: it only keeps editors away

std::string ToArchive(std::string payload) {
  for (char& byte : payload) byte ^= kScramble;
  return std::string(kHeader) + payload;
}

bool IsArchive(const std::string& bytes) {
  return bytes.size() >= kHeader.size() && bytes.compare(0, kSignLength, kHeader, 0, kSignLength) == 0;
}

std::string ToPayload(std::string bytes) {
  bytes.erase(0, kHeader.size());
  for (char& byte : bytes) byte ^= kScramble;
  return bytes;
}

struct Write {
  std::string path, bytes, recordName;
  int uid;
};

Write Prepare(const ASaveableData& data) {
  return {data.DataPath(), ToArchive(data.Serialize()), data.FullName(), AccountManager::Instance().m_uid};
}

// Runs on any thread. False when it can't be written.
bool Carry(const Write& write, bool keepBackup = true) {
  auto& files = SaveFiles::Get();
  try {
    files.MakeFolder(FolderOf(write.path));
    if (keepBackup)
      DataArchiveManager::Replace(write.path, write.bytes);
    else
      files.Replace(write.path, write.bytes);
    Log::Info("DataArchive '{0}' save successful. Path: {1}", write.recordName, write.path);
    return true;
  } catch (const std::exception& error) {
    Log::Error("DataArchive '{0}' save failed. ID：{1}\n{2}", write.recordName, write.uid, error.what());
    return false;
  }
}

// Failing is told in the log only: the game goes on with what it has read.
void TryReplace(const std::string& path, const std::string& bytes) {
  try {
    SaveFiles::Get().Replace(path, bytes);
  } catch (const std::exception& error) {
    Log::Error("'{0}' can't be written: {1}", path, error.what());
  }
}

std::string FreeName(const std::string& path, const std::string& ending) {
  std::string name = path + "." + ending;
  for (int i = 2; SaveFiles::Get().Exists(name); ++i) name = Format("{0}.{1}.{2}", path, ending, i);
  return name;
}

// Keeps a copy of a file beside it, unless the last attempt has got as far as that.
void KeepCopy(const std::string& path, const std::string& bytes, const std::string& ending) {
  if (SaveFiles::Get().Read(path + "." + ending) != bytes) TryReplace(FreeName(path, ending), bytes);
}

// The same for a file that can't be read now.
bool KeepUnread(const std::string& path) {
  try {
    SaveFiles::Get().Link(path, FreeName(path, "damaged"));
    return true;
  } catch (const std::exception& error) {
    Log::Error("'{0}' can't be set aside: {1}", path, error.what());
    return false;
  }
}

// A disk's hiccup passes, and so does a moment without a free handle.
std::optional<std::string> ReadPatiently(const std::string& path) {
  constexpr int kTries = 3;
  for (int i = 1; i < kTries; ++i) {
    try {
      return SaveFiles::Get().Read(path);
    } catch (const std::exception& error) {
      Log::Warning("'{0}' can't be read yet: {1}", path, error.what());
    }
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
  }
  return SaveFiles::Get().Read(path);
}

std::shared_ptr<ASaveableData> Read(const std::string& bytes, std::shared_ptr<ASaveableData> (*make)()) {
  if (!IsArchive(bytes)) throw ArchiveError("Data Archive format is invalid");
  auto record = make();
  record->Deserialize(ToPayload(bytes));
  return record;
}

}  // namespace

void DataArchiveManager::Replace(const std::string& path, const std::string& bytes) {
  auto& files = SaveFiles::Get();
  const auto old = files.Read(path);
  if (old && IsArchive(*old)) files.Replace(BackupOf(path), *old);
  files.Replace(path, bytes);
}

void DataArchiveManager::Save(const ASaveableData& data) {
  if (m_isSaving) return;
  const Write write = Prepare(data);
  m_isSaving = true;
  EndWrite(write.path, Carry(write), false);
}

Task<> DataArchiveManager::SaveAsync(const ASaveableData& data, bool isPart) {
  if (m_isSaving) co_return;
  const Write write = Prepare(data);
  m_isSaving = true;
  // The worker clears the flag itself: whoever waits for it may hold up the main thread.
  const Task<bool> worker = RunOnWorker<bool>([this, write, isPart] {
    EndWrite(write.path, Carry(write), isPart);
    return true;
  });
  co_await worker;
}

void DataArchiveManager::EndWrite(const std::string& path, bool isWritten, bool isPart) {
  if (!isWritten)
    m_unwritten.insert(path);
  else if (!isPart)
    m_unwritten.erase(path);
  m_canWrite = isWritten;
  m_isSaving = false;
  m_isSaving.notify_all();
}

std::shared_ptr<ASaveableData> DataArchiveManager::ReadOrBackup(const std::string& path, MakeRecord make) {
  auto& files = SaveFiles::Get();
  if (!files.Exists(path)) throw ArchiveError("there is no such file");
  std::optional<std::string> main;
  try {
    main = ReadPatiently(path).value_or("");
    return Read(*main, make);
  } catch (const std::exception& error) {
    Log::Warning("'{0}' is damaged: {1}", path, error.what());
  }
  const auto backup = ReadPatiently(BackupOf(path));
  if (backup) Log::Info(main.value_or("").empty() ? "[0] Use Backup Data." : "[1] Use Backup Data.");
  auto record = Read(backup.value_or(""), make);
  if (!main && !KeepUnread(path)) return record;
  if (main && !main->empty()) KeepCopy(path, *main, "damaged");
  TryReplace(path, *backup);  // once the main file is missing, nothing leads to the backup
  return record;
}

std::shared_ptr<ASaveableData> DataArchiveManager::Load(const std::string& path, bool errorCreateNew,
                                                        MakeRecord make) {
  WaitForWrite();  // it may be this very file's
  std::shared_ptr<ASaveableData> record;
  try {
    record = ReadOrBackup(path, make);
    record->SetDataPath(path);
    if (record->Status() == ArchiveStatus::Rebuild) throw ArchiveError("rebuild");
  } catch (const std::exception& error) {
    if (!errorCreateNew) return record;
    auto& files = SaveFiles::Get();
    const bool isNew = !files.Exists(path) && !files.Exists(BackupOf(path));
    Log::Write(isNew ? LogLevel::Info : LogLevel::Error,
               Format("[{0}] Load file '{1}' failed, create one.\n{2}",
                      engine::detail::RecordName(typeid(error)), path, error.what()));
    return CreateNew(path, record ? record->Old_Version() : "damaged", make);
  }
  if (record->Status() == ArchiveStatus::Normal) return record;
  // The old file stays beside the new one, under the version that it held.
  KeepCopy(path, SaveFiles::Get().Read(path).value_or(""), record->Old_Version());
  record->FinishUpdate();
  Log::Info("Update {0} data file version.", record->FullName());
  WriteFirst(*record);
  return record;
}

// Whatever lies at the path moves aside: another version, or a better day, may be able to read it.
std::shared_ptr<ASaveableData> DataArchiveManager::CreateNew(const std::string& path,
                                                             const std::string& ending, MakeRecord make) {
  auto& files = SaveFiles::Get();
  auto record = make();
  record->SetDataPath(path);
  try {
    if (files.Exists(path)) files.Rename(path, FreeName(path, ending));
    WriteFirst(*record);
  } catch (const std::exception& error) {
    Log::Error("'{0}' can't be set aside: {1}", path, error.what());
  }
  return record;
}

// What lay there is kept under another name: it is no backup of this one.
void DataArchiveManager::WriteFirst(const ASaveableData& record) {
  if (!Carry(Prepare(record), false)) m_unwritten.insert(record.DataPath());
}

bool DataArchiveManager::MoveToCurrentPath(const std::vector<std::string>& paths) {
  if (paths.empty()) return false;
  WaitForWrite();
  auto& files = SaveFiles::Get();
  const auto found =
      std::find_if(paths.begin(), paths.end(), [&](const auto& path) { return files.Exists(path); });
  if (found == paths.end() || *found == paths[0]) return true;
  try {
    files.MakeFolder(FolderOf(paths[0]));
    files.Rename(*found, paths[0]);
    return true;
  } catch (const std::exception& error) {
    Log::Error("{0}", error.what());
    return false;
  }
}

}  // namespace game
