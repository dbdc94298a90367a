/*
 * Runs the archive's transfers along one path: UpdateClient provides credentials for the uid, the
 * key is built from it, and a request goes out. Upload and Download only start theirs;
 * FinishUpload and FinishDownload wait for the answer, judge it and complete. Errors travel as
 * exceptions to the method that handles the transfer, which logs them and reports failure. The
 * account can change during a wait, so the uid is read once at the start and compared with m_uid
 * later. One flag for each direction allows one upload and one download at a time.
 */
#include "online/cloud/OSSController.h"

#include "core/GameDataConfig.h"
#include "engine/base/Log.h"
#include "engine/net/Crypto.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "online/ServerError.h"
#include "online/ServerManager.h"
#include "online/messages/CommonMessages.h"
#include "savedata/SaveFiles.h"
#include "savedata/ValueOf.h"

namespace game {

namespace {

// Completes, and gives the outcome back.
bool Complete(const OSSController::OnCompleted& onCompleted, bool isSuccess) {
  if (onCompleted) onCompleted(isSuccess);
  return isSuccess;
}

void TellCloudFailure(const std::exception& error) { Log::Error("[Cloud] {0}", error.what()); }

}  // namespace

void OSSController::Init() {
  Owner().KeepAcrossScenes();
  const GameDataConfig::Config config = GameDataConfig::Instance().GetConfig();
  m_isEnable = config.IsEnableOSS;
  m_objectPath = config.OSSObjectPath;
  m_client = {.bucket = config.OSSBucketName, .region = config.OSSRegion};
}

bool OSSController::IsAvailable() const { return m_isEnable && !ServerManager::Instance().IsOffline; }

std::string OSSController::GetKeyName(int uid, const std::string& fileName) const {
  const std::string name = Format("{0}_{1}", uid, fileName);
  // The uid keeps accounts apart: with the path "saves", uid 42 and GameData.sav give
  // saves/42_GameData.sav.
  return m_objectPath.empty() ? name : m_objectPath + "/" + name;
}

std::string OSSController::GetBackupKeyName(int uid, const std::string& fileName) const {
  if (m_objectPath.empty()) return GetKeyName(uid, fileName);
  // The time gives a backup a key of its own, such as saves_Backup/1700000000_42_GameData.sav, so
  // one made in another second stays.
  return Format("{0}_Backup/{1}_{2}_{3}", m_objectPath, Time::UnixSeconds(), uid, fileName);
}

// When new credentials can't be had, the old ones may still do.
Task<ObjectStore> OSSController::UpdateClient(int uid) {
  // Credentials 849 seconds old are still used; at 850, or for another uid, new ones are asked
  // for. Unscaled time goes on when the game's time stands still.
  if (m_clientUid != uid || Time::UnscaledNow() - m_lastGetTokenTime >= TOKEN_SHELF_LIFE) {
    const auto answer =
        co_await ServerManager::Instance().SendJsonAsync<GetOSSTokenRespond>(GetOSSTokenRequest()).OrNone();
    if (answer.respond.code == ServerError::SUCCESS && uid == m_uid) {
      m_client.endpoint = ServerManager::Instance().AddressOf("OSS");
      m_client.accessKeyID = answer.respond.data.access_key_id;
      m_client.accessKeySecret = answer.respond.data.access_key_secret;
      m_client.securityToken = answer.respond.data.security_token;
      m_clientUid = uid;
      m_lastGetTokenTime = Time::UnscaledNow();
    }
  }
  // A failed renewal leaves client, uid and time as they were, so the old credentials are used
  // again and the next call asks anew. These two tests stop an account that has been changed and
  // one that has no credentials.
  if (uid != m_uid) throw std::runtime_error("Another account has logged in.");
  if (m_clientUid != uid) throw std::runtime_error("The game server has lent no credentials.");
  co_return m_client;
}

// Passes a good answer with a status below 300 and throws for the rest. After a 403 the client has
// no owner, so UpdateClient asks for credentials even within the 850 seconds.
void OSSController::Check(const HttpAnswer& answer) {
  constexpr int kFirstRedirect = 300, kForbidden = 403;
  if (answer.IsOk() && answer.status < kFirstRedirect) return;
  if (answer.status == kForbidden) m_clientUid.reset();  // the next try asks for new ones
  throw std::runtime_error(Format("The store has failed with status {0}: {1}", answer.status, answer.error));
}

// Only the store's own word counts as "there is none": whoever takes a failure for that overwrites newer
// progress.
Task<std::optional<StoredObjectMetadata>> OSSController::Query(ObjectStore client, std::string key) {
  constexpr int kNotFound = 404;
  const HttpAnswer answer = co_await client.Head(key);
  if (answer.status == kNotFound) co_return std::nullopt;
  Check(answer);
  m_existCache.insert(key);
  co_return StoredObjectMetadata::Of(answer);
}

Task<bool> OSSController::Exist(ObjectStore client, std::string key) {
  // Only a found key is remembered; "none" is asked again each time, since a copy may be stored in
  // the meantime.
  if (m_existCache.contains(key)) co_return true;
  const auto metadata = co_await Query(client, key);
  co_return metadata.has_value();
}

Task<std::optional<StoredObjectMetadata>> OSSController::GetMetadata(std::string fileName) {
  if (!IsAvailable() || fileName.empty()) co_return std::nullopt;
  const int uid = m_uid;
  try {
    const ObjectStore client = co_await UpdateClient(uid);
    co_return co_await Query(client, GetKeyName(uid, fileName));
  } catch (const std::exception& error) {
    TellCloudFailure(error);
    throw;
  }
}

Task<bool> OSSController::Upload(std::string file, OrderedMap<std::string, std::string> metaInfo,
                                 OnCompleted onCompleted, OnProgress onProgress) {
  if (!IsAvailable()) co_return !Complete(onCompleted, false);
  if (file.empty() || !SaveFiles::Get().Exists(file)) co_return Complete(onCompleted, false);
  const int uid = m_uid;
  try {
    const ObjectStore client = co_await UpdateClient(uid);
    // Tested after the wait: of two uploads that waited for credentials, the first sets the flag
    // and the second completes with false.
    if (!m_uploadFlag) {
      const std::string key = GetKeyName(uid, file.substr(file.rfind('/') + 1));
      const std::string content = SaveFiles::Get().Read(file).value();
      ObjectStore::Pairs pairs{{"id", ToText(uid)}};
      for (const auto& [name, value] : metaInfo) pairs[name] = value;
      // Set after the caller's pairs, so that it is the sum of the very content sent. The id above
      // is what FinishDownload compares.
      pairs["md5"] = Md5(content);
      m_uploadFlag = true;
      FinishUpload(client.Put(key, content, pairs, onProgress), key, onCompleted);
      co_return true;
    }
  } catch (const std::exception& error) {
    TellCloudFailure(error);
  }
  co_return Complete(onCompleted, false);
}

// Upload doesn't wait for this, so the arguments are values: references could outlive what they
// name.
Task<> OSSController::FinishUpload(Task<HttpAnswer> put, std::string key, OnCompleted onCompleted) {
  const HttpAnswer answer = co_await put;
  // Cleared before the completion is called, which may then start the next upload at once.
  m_uploadFlag = false;
  bool isStored = false;
  try {
    Check(answer);
    m_existCache.insert(key);
    isStored = true;
  } catch (const std::exception& error) {
    TellCloudFailure(error);
  }
  Complete(onCompleted, isStored);
}

Task<bool> OSSController::Download(std::string fileName, std::string path, OnCompleted onCompleted,
                                   OnProgress onProgress) {
  if (!IsAvailable()) co_return !Complete(onCompleted, false);
  if (fileName.empty() || path.empty()) co_return Complete(onCompleted, false);
  const int uid = m_uid;
  try {
    const ObjectStore client = co_await UpdateClient(uid);
    const std::string key = GetKeyName(uid, fileName);
    const bool exists = co_await Exist(client, key);
    // exchange sets the flag and gives its old value, so a second download is refused while one
    // runs. Without a copy it isn't reached, and the flag stays as it was.
    if (exists && !std::exchange(m_downloadFlag, true)) {
      FinishDownload(client.Get(key, onProgress), uid, path, onCompleted);
      co_return true;
    }
  } catch (const std::exception& error) {
    TellCloudFailure(error);
  }
  co_return Complete(onCompleted, false);
}

Task<> OSSController::FinishDownload(Task<HttpAnswer> get, int uid, std::string path,
                                     OnCompleted onCompleted) {
  const HttpAnswer answer = co_await get;
  m_downloadFlag = false;
  bool isWritten = false;
  try {
    Check(answer);
    // The stored id is compared as text: uid 42 needs "42". A foreign copy is refused before it is
    // written.
    if (uid != m_uid || ValueOf(StoredObjectMetadata::Of(answer).pairs, "id") != ToText(uid))
      throw std::runtime_error("The copy belongs to another account.");
    SaveFiles::Get().MakeFolder(FolderOf(path));
    SaveFiles::Get().Write(path, answer.body);
    isWritten = true;
  } catch (const std::exception& error) {
    TellCloudFailure(error);
  }
  Complete(onCompleted, isWritten);
}

Task<> OSSController::Backup(std::string fileName, OnCompleted onCompleted) {
  const int uid = m_uid;
  bool isSafe = false;
  try {
    const ObjectStore client = co_await UpdateClient(uid);
    const std::string key = GetKeyName(uid, fileName);
    // Exist throws when the store can't tell, so only a sure "none" skips the copy and still
    // counts as success.
    if (co_await Exist(client, key)) {
      const HttpAnswer answer = co_await client.Copy(key, GetBackupKeyName(uid, fileName));
      Check(answer);
      // A copy that fails half-way has begun its answer with "OK" already.
      if (answer.body.find("<Error>") != std::string::npos)
        throw std::runtime_error("The store has broken off the copy.");
    }
    isSafe = true;
  } catch (const std::exception& error) {
    TellCloudFailure(error);
  }
  Complete(onCompleted, isSafe);
}

}  // namespace game
