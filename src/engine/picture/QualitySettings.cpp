/*
 * Keeps one set of settings for the whole program and restores its defaults when World resets.
 */
#include "engine/picture/QualitySettings.h"

#include "engine/scene/World.h"

namespace engine {

QualitySettings& QualitySettings::Get() {
  static QualitySettings settings;
  [[maybe_unused]] static const bool reset = World::OnReset([] { Get() = {}; });
  return settings;
}

}  // namespace engine
