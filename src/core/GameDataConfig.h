#pragma once

#include <string>

#include "core/Game.h"
#include "engine/assets/Asset.h"

namespace game {

// How the program was built: the services it speaks to, and what is switched on.
class GameDataConfig : public DataAsset {
 public:
  struct Config {
    bool IsUseTestServer = false;
    std::string AssetVersionURL;
    std::string AssetVersionURLBackup;
    std::string AssetServerURL;
    bool IsEnableOSS = false;  // copies of the saved game in the cloud
    std::string OSSBucketName;
    std::string OSSObjectPath;
    std::string OSSRegion = "us-east-1";
    bool IsEnableProfiler = false;  // analytics
    std::string ProfilerChannel;
    std::string ProfilerGameName;
    FIELDS(Config, IsUseTestServer, AssetVersionURL, AssetVersionURLBackup, AssetServerURL, IsEnableOSS,
           OSSBucketName, OSSObjectPath, OSSRegion, IsEnableProfiler, ProfilerChannel, ProfilerGameName)
  };

  std::string m_currentSelect = "Debug";  // chosen by the developers' tools; the game takes the release set
  Config DebugConfig, ReleaseConfig;
  FIELDS(GameDataConfig, m_currentSelect, DebugConfig, ReleaseConfig)

  // Of the built-in resource "Config/GameDataConfig". Without it everything is off.
  static const GameDataConfig& Instance();
  Config GetConfig() const { return ReleaseConfig; }
};

}  // namespace game
