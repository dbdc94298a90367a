/*
 * Reads the build's number from a built-in asset whose class stays private to this file, so that
 * callers deal only with a plain int.
 */
#include "core/VersionCode.h"

#include "core/Game.h"

#include "engine/assets/Asset.h"
#include "engine/assets/Assets.h"

namespace game {

namespace {
class VersionCodeAsset : public DataAsset {
 public:
  CLASS_NAME(VersionCodeAsset, "VersionCode")
  int Code = 0;
  FIELDS(VersionCodeAsset, Code)
};
REGISTER_ASSET(VersionCodeAsset)
}  // namespace

int VersionCode::Code() {
  const auto asset = Assets::LoadBuiltIn<VersionCodeAsset>("Config/VersionCode");
  // 0 can mean that there is no asset or that its Code was left at the default.
  return asset ? asset->Code : 0;
}

}  // namespace game
