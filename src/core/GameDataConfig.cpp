/*
 * Loads the build configuration on first use and shares it until the world resets. A missing one
 * is replaced by defaults, which are kept too, so the warning isn't repeated at each call.
 */
#include "core/GameDataConfig.h"

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace game {

REGISTER_ASSET(GameDataConfig)

const GameDataConfig& GameDataConfig::Instance() {
  static std::shared_ptr<const GameDataConfig> instance;
  [[maybe_unused]] static const bool resets = World::OnReset([] { instance = nullptr; });
  if (!instance) instance = Assets::LoadBuiltIn<GameDataConfig>("Config/GameDataConfig");
  if (!instance) {
    Log::Warning("[Base]: The build configuration 'Config/GameDataConfig' is missing. All services are off.");
    instance = std::make_shared<GameDataConfig>();
  }
  return *instance;
}

}  // namespace game
