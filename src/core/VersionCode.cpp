#include "core/VersionCode.h"

#include "engine/assets/Assets.h"
#include "engine/assets/Asset.h"

namespace game {

namespace {
struct VersionCodeAsset : DataAsset {
  CLASS_NAME(VersionCodeAsset, "VersionCode")
  int Code = 0;
  FIELDS(VersionCodeAsset, Code)
};
REGISTER_ASSET(VersionCodeAsset);
}  // namespace

int VersionCode::Code() {
  const auto asset = Assets::LoadBuiltIn<VersionCodeAsset>("Config/VersionCode");
  return asset ? asset->Code : 0;
}

}  // namespace game
