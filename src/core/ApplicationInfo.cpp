/*
 * Joins program and content version into one text, and has each reset of the world clear the
 * static flag, which would otherwise outlive it.
 */
#include "core/ApplicationInfo.h"

#include "engine/base/Text.h"
#include "engine/device/Application.h"
#include "engine/device/Preferences.h"
#include "engine/scene/World.h"

namespace game {

bool ApplicationInfo::NewVersionAvailable = false;
AT_START(World::OnReset([] { ApplicationInfo::NewVersionAvailable = false; }));

std::string ApplicationInfo::FullVersion() {
  return Format("{0}.{1}", Application::Version(), Preferences::GetInt("AssetVersion"));
}

}  // namespace game
