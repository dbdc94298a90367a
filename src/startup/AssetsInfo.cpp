/*
 * Learns the newest content version from the server and downloads what has changed.
 * RequestNewestAssetVersion has to come before Hotfix, which saves NewestVersion when it succeeds
 * and would otherwise save the initial 0. HotfixTask goes from catalogues to size to download, and
 * ends at the first step that fails or finds nothing to do. Its progress reaches the loading
 * screen as events.
 */
#include "startup/AssetsInfo.h"

#include "core/ApplicationInfo.h"
#include "core/EventManager_.h"
#include "core/GameDataConfig.h"
#include "core/events/HotfixEvent.h"
#include "core/events/ui/Loading.h"
#include "engine/base/Text.h"
#include "engine/device/Application.h"
#include "engine/scene/World.h"
#include "online/ServerError.h"
#include "online/ServerManager.h"
#include "online/messages/CommonMessages.h"
#include "savedata/GameDataTool.h"
#include "startup/RemoteContent.h"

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

std::string TwoDecimals(double value) {
  char text[32];
  std::snprintf(text, sizeof text, "%.2f", value);
  return text;
}

// A negative progress stands for a plain message without a bar. Sizes are added only for a known
// total: 0.25 of 8 megabytes reads "2.00" and "8.00".
void Tell(const char* key, float progress = -1, double megabytes = 0) {
  UIEvent::MainLoadingSceneTip tip{.TipKey = key};
  if (progress >= 0) {
    tip.IsDownloading = true;
    tip.DownloadProgress = progress;
  }
  if (megabytes > 0) {
    tip.CurrrentDownloadSize = TwoDecimals(progress * megabytes);
    tip.TotalDownloadSize = TwoDecimals(megabytes);
  }
  EventManager_::Instance().DispatchEvent(tip);
}

}  // namespace

Task<> AssetsInfo::RequestNewestAssetVersion() {
  // A copy, as it is read again after the wait.
  const GameDataConfig::Config config = GameDataConfig::Instance().GetConfig();
  const GetLatestVersionRequest request{.app_version = Application::Version() + ".0",
                                        .package_name = Application::Identifier()};
  // A page that isn't the server's, such as a hotspot's login, counts as no answer.
  const auto answer = co_await ServerManager::Instance()
                          .SendJsonAsync<GetLatestVersionRespond>(
                              config.AssetVersionURL, config.AssetVersionURLBackup, true, request, kTries)
                          .OrNone();
  if (!answer.success || answer.respond.code != ServerError::SUCCESS) co_return;
  const auto& data = answer.respond.data;
  const std::optional<int> version = ContentVersion(data.hot_app_version);
  // Tested before the first field is written, so a bad version leaves the earlier values as they
  // were.
  if (!version) co_return;
  RuntimeVersion = data.hot_app_version;
  AssetServer = config.AssetServerURL;
  NewestVersion = *version;
  ApplicationInfo::NewVersionAvailable = !data.update_app_version.empty();
}

Task<> AssetsInfo::Hotfix() {
  const bool isSuccess = co_await HotfixTask();
  // Success includes finding nothing to download. After a failure the saved version stays as it
  // was.
  if (isSuccess) GameDataTool::SetCurrentAssetVersion(NewestVersion);
}

Task<bool> AssetsInfo::HotfixTask() {
  constexpr double kMegabyte = 1024 * 1024;
  RemoteContent& content = RemoteContent::Get();
  Tell("Check_Hotfix");
  const auto catalogues = co_await content.CheckForCatalogueUpdates();
  // No value means that the check failed and gives false; an empty list means that nothing is new
  // and gives true.
  if (!catalogues || catalogues->empty()) co_return catalogues.has_value();
  Tell("Hotfixing");
  const auto keys = co_await content.UpdateCatalogues(*catalogues);
  if (!keys) co_return false;
  Tell("Get_Hotfix_Size");
  const auto size = co_await content.GetDownloadSize(*keys);
  // The same distinction: 0 bytes is a success without a download.
  if (!size || *size == 0) co_return size.has_value();

  EventManager_::Instance().DispatchEvent<HotfixEvent::BeginDownload>();
  const double megabytes = static_cast<double>(*size) / kMegabyte;
  const std::function<void(float)> tellProgress = [megabytes](float progress) {
    Tell("Hotfix_Downloading", progress, megabytes);
  };
  const bool isLoaded = co_await content.Download(*keys, tellProgress);
  // Sent after a failure too, so whoever heard BeginDownload also hears the end.
  EventManager_::Instance().DispatchEvent(HotfixEvent::CompletedDownload{.isSuccess = isLoaded});
  if (isLoaded) Tell("Hotfix_Completed", 1);
  co_return isLoaded;
}

}  // namespace game
