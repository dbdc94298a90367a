// The cloud storage of game archives. Without a storage service, as here, it is switched off: nothing is
// stored, and whoever asks is told so.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "core/Game.h"
#include "engine/base/OrderedMap.h"
#include "engine/scene/Component.h"
#include "engine/scene/Task.h"

namespace game {

// What the storage knows of a stored object.
struct StoredObjectMetadata {
  int64_t lastModified = 0;  // in Unix seconds
  OrderedMap<std::string, std::string> pairs;
};

class OSSController : public Component {
 public:
  using OnCompleted = std::function<void(bool isSuccess)>;
  using OnProgress = std::function<void(int percent)>;

  int m_uid = 0;  // whose archives it keeps

  virtual void Init();
  // False when it didn't start. The outcome comes through onCompleted.
  virtual Task<bool> Upload(std::string file, OrderedMap<std::string, std::string> pairs,
                            OnCompleted onCompleted, OnProgress onProgress);
  virtual Task<std::optional<StoredObjectMetadata>> GetMetadata(std::string fileName);
  virtual Task<bool> Download(std::string fileName, std::string targetPath, OnCompleted onCompleted,
                              OnProgress onProgress);
  virtual Task<> Backup(std::string fileName, OnCompleted onCompleted);
};

}  // namespace game
