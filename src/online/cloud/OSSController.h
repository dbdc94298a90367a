// Keeps a copy of the player's game archive in an object store, with credentials that the game server lends.
//
// Every transfer calls its completion exactly once, also when it is refused. It belongs to the account that
// began it, and fails when another one has logged in meanwhile.
#pragma once

#include <functional>
#include <optional>
#include <set>
#include <string>

#include "engine/scene/Component.h"
#include "online/cloud/ObjectStore.h"

namespace game {

class OSSController : public Component {
 public:
  using OnCompleted = std::function<void(bool isSuccess)>;
  using OnProgress = ObjectStore::OnProgress;
  static constexpr int TOKEN_SHELF_LIFE = 850;  // seconds for which credentials are used

  virtual void Init();
  void SetUser(int id) { m_uid = id; }

  // These two end when the transfer has started: false when it couldn't. Switched off or offline, they are
  // true all the same, and only the completion says no.
  virtual Task<bool> Upload(std::string file, OrderedMap<std::string, std::string> metaInfo,
                            OnCompleted onCompleted, OnProgress onProgress);
  virtual Task<bool> Download(std::string fileName, std::string path, OnCompleted onCompleted,
                              OnProgress onProgress);
  // None when there is no copy. Throws when the store can't tell.
  virtual Task<std::optional<StoredObjectMetadata>> GetMetadata(std::string fileName);
  // Puts the copy aside under a key with the time. Without a copy there is nothing to do, and it succeeds.
  virtual Task<> Backup(std::string fileName, OnCompleted onCompleted);

 private:
  bool IsAvailable() const;
  std::string GetKeyName(int uid, const std::string& fileName) const;
  std::string GetBackupKeyName(int uid, const std::string& fileName) const;

  // These throw when they fail.
  Task<ObjectStore> UpdateClient(int uid);
  Task<std::optional<StoredObjectMetadata>> Query(ObjectStore client, std::string key);
  Task<bool> Exist(ObjectStore client, std::string key);
  void Check(const HttpAnswer& answer);

  Task<> FinishUpload(Task<HttpAnswer> put, std::string key, OnCompleted onCompleted);
  Task<> FinishDownload(Task<HttpAnswer> get, int uid, std::string path, OnCompleted onCompleted);

  int m_uid = 0;
  bool m_isEnable = false;
  std::string m_objectPath;
  ObjectStore m_client;
  std::optional<int> m_clientUid;  // whose credentials it has
  float m_lastGetTokenTime = 0;
  bool m_uploadFlag = false, m_downloadFlag = false;  // one is under way
  std::set<std::string> m_existCache;
};

}  // namespace game
