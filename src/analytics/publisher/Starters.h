#pragma once

#include <map>
#include <string>

#include "analytics/publisher/SDKInterface.h"
#include "engine/scene/Component.h"

namespace game::Pellor {

// The starters of the outside services. The analytics and the ads have their own classes behind them; the
// others are no more than their journal.

class PellorAttribution : public Component, public SDKInterface {
 public:
  void Init(const SDKParams& parameters) override;
  void ConnectAndGetDeeplink(bool optsIn);
  static void SendEvent(const std::string& name);  // lost while the service hasn't been started
  // What the service knows of the link that led to the installation.
  static void DeferredDeeplinkCallback(const std::map<std::string, std::string>& data);
};

class PellorSocial : public Component, public SDKInterface {
 public:
  void Init(const SDKParams& parameters) override;
  static void LogAppEvent(const std::string& name);
};

class PellorGameStats : public Component, public SDKInterface {
 public:
  std::map<std::string, std::string> remoteConfigs;  // what the service would tell
  FIELDS(PellorGameStats, remoteConfigs)

  void Init(const SDKParams& parameters) override;
  // The second for a key that it lacks, and while the service hasn't been started.
  static std::string GetRemoteConfig(const std::string& key, const std::string& absent = "");
};

class PellorKestovaAnalysis : public Component, public SDKInterface {
 public:
  void Init(const SDKParams& parameters) override;
};

class PellorAdMediation : public Component, public SDKInterface {
 public:
  void Init(const SDKParams& parameters) override;

 private:
  Routine InitPlacements(SDKParams parameters);
};

}  // namespace game::Pellor
