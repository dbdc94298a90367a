#include "startup/AssetsInfo.h"
#include "engine/base/Text.h"

#include "core/ApplicationInfo.h"
#include "core/GameDataConfig.h"
#include "engine/device/Application.h"
#include "engine/scene/World.h"
#include "online/ServerError.h"
#include "online/ServerManager.h"
#include "online/messages/CommonMessages.h"

namespace game {

std::string AssetsInfo::RuntimeVersion;
std::string AssetsInfo::AssetServer;
int AssetsInfo::NewestVersion = 0;

namespace {

constexpr int kTries = 3;

// None when the version doesn't have four parts with a number at the end.
std::optional<int> ContentVersion(const std::string& version) {
  int number = 0;
  if (std::count(version.begin(), version.end(), '.') != 3) return std::nullopt;
  if (!ParseInt(std::string_view(version).substr(version.rfind('.') + 1), number)) return std::nullopt;
  return number;
}

}  // namespace

Task<> AssetsInfo::RequestNewestAssetVersion() {
  const GameDataConfig::Config config = GameDataConfig::Instance().GetConfig();
  const GetLatestVersionRequest request{.app_version = Application::Version() + ".0",
                                        .package_name = Application::Identifier()};
  const auto answer = co_await ServerManager::Instance().SendJsonAsync<GetLatestVersionRespond>(
      config.AssetVersionURL, config.AssetVersionURLBackup, true, request, kTries);
  if (!answer.success || answer.respond.code != ServerError::SUCCESS) co_return;
  const auto& data = answer.respond.data;
  const std::optional<int> version = ContentVersion(data.hot_app_version);
  if (!version) co_return;
  RuntimeVersion = data.hot_app_version;
  AssetServer = config.AssetServerURL;
  NewestVersion = *version;
  ApplicationInfo::NewVersionAvailable = !data.update_app_version.empty();
}

}  // namespace game
