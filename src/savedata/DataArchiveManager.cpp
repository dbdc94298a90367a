#include "savedata/DataArchiveManager.h"

#include "engine/base/Log.h"
#include "online/AccountManager.h"
#include "savedata/SaveFiles.h"

namespace game {

namespace {

constexpr std::string_view kHeader("\x00\x26\xC6\xB7\x00\x00\x27\x10", 8);  // 2541239 and 10000
constexpr size_t kSignLength = 4;                                           // the second number isn't checked
constexpr char kScramble = 0x5A;  // no secret: it only keeps editors away
constexpr const char* kBackup = ".bcp";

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

// Runs on any thread.
void Carry(const Write& write, bool keepBackup = true) {
  auto& files = SaveFiles::Get();
  try {
    files.MakeFolder(FolderOf(write.path));
    const auto old = keepBackup ? files.Read(write.path) : std::nullopt;
    // Only a sound file may take the backup's place.
    if (old && IsArchive(*old)) files.Replace(write.path + kBackup, *old);
    files.Replace(write.path, write.bytes);
    Log::Info("DataArchive '{0}' save successful. Path: {1}", write.recordName, write.path);
  } catch (const std::exception& error) {
    Log::Error("DataArchive '{0}' save failed. ID：{1}\n{2}", write.recordName, write.uid, error.what());
  }
}

// Keeps a copy of a file beside it, under a name that isn't taken.
void KeepCopy(const std::string& path, const std::string& bytes, const std::string& ending) {
  auto& files = SaveFiles::Get();
  std::string name = path + "." + ending;
  for (int i = 2; files.Exists(name); ++i) {
    if (files.Read(name) == bytes) return;
    name = Format("{0}.{1}.{2}", path, ending, i);
  }
  try {
    files.Replace(name, bytes);
  } catch (const std::exception& error) {
    Log::Error("'{0}' can't be kept: {1}", name, error.what());
  }
}

std::shared_ptr<ASaveableData> Read(const std::string& bytes, std::shared_ptr<ASaveableData> (*make)()) {
  if (!IsArchive(bytes)) throw ArchiveError("Data Archive format is invalid");
  auto record = make();
  record->Deserialize(ToPayload(bytes));
  return record;
}

}  // namespace

void DataArchiveManager::Save(const ASaveableData& data) {
  if (m_isSaving.exchange(true)) return;
  Carry(Prepare(data));
  EndWrite();
}

Task<> DataArchiveManager::SaveAsync(const ASaveableData& data) {
  if (m_isSaving.exchange(true)) co_return;
  const Write write = Prepare(data);
  // The worker clears the flag itself: whoever waits for it may hold up the main thread.
  const Task<bool> worker = RunOnWorker<bool>([this, write] {
    Carry(write);
    EndWrite();
    return true;
  });
  co_await worker;
}

void DataArchiveManager::EndWrite() {
  m_isSaving = false;
  m_isSaving.notify_all();
}

std::shared_ptr<ASaveableData> DataArchiveManager::ReadOrBackup(const std::string& path, MakeRecord make) {
  auto& files = SaveFiles::Get();
  const auto main = files.Read(path);
  if (!main) throw ArchiveError("there is no such file");
  try {
    return Read(*main, make);
  } catch (const ArchiveError& error) {
    Log::Warning("'{0}' is damaged: {1}", path, error.what());
    if (!main->empty()) KeepCopy(path, *main, "damaged");
  }
  const auto backup = files.Read(path + kBackup);
  if (backup) Log::Info(main->empty() ? "[0] Use Backup Data." : "[1] Use Backup Data.");
  auto record = Read(backup.value_or(""), make);
  files.Replace(path, *backup);  // once the main file is missing, nothing leads to the backup
  return record;
}

std::shared_ptr<ASaveableData> DataArchiveManager::Load(const std::string& path, bool errorCreateNew,
                                                        MakeRecord make) {
  auto& files = SaveFiles::Get();
  std::shared_ptr<ASaveableData> record;
  try {
    record = ReadOrBackup(path, make);
    record->SetDataPath(path);
    if (record->Status() == ArchiveStatus::Normal) return record;
    // The old file stays beside the new one, under the version that it held.
    KeepCopy(path, *files.Read(path), record->Old_Version());
    if (record->Status() == ArchiveStatus::Rebuild) throw ArchiveError("rebuild");
    Log::Info("Update {0} data file version.", record->FullName());
    Carry(Prepare(*record), false);
    return record;
  } catch (const std::exception& error) {
    if (!errorCreateNew) return record;
    Log::Error("[{0}] Load file '{1}' failed, create one.\n{2}", detail::RecordName(typeid(error)), path,
               error.what());
  }
  record = make();
  record->SetDataPath(path);
  Carry(Prepare(*record), false);
  return record;
}

bool DataArchiveManager::MoveToCurrentPath(const std::vector<std::string>& paths) {
  if (paths.empty()) return false;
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
