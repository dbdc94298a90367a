#include "online/cloud/OSSController.h"

#include "engine/scene/SceneObject.h"

namespace game {

void OSSController::Init() { Owner().KeepAcrossScenes(); }

Task<bool> OSSController::Upload(std::string, OrderedMap<std::string, std::string>, OnCompleted onCompleted,
                                 OnProgress) {
  if (onCompleted) onCompleted(false);
  co_return true;
}

Task<std::optional<StoredObjectMetadata>> OSSController::GetMetadata(std::string) { co_return std::nullopt; }

Task<bool> OSSController::Download(std::string, std::string, OnCompleted onCompleted, OnProgress) {
  if (onCompleted) onCompleted(false);
  co_return true;
}

Task<> OSSController::Backup(std::string, OnCompleted onCompleted) {
  if (onCompleted) onCompleted(false);
  co_return;
}

}  // namespace game
