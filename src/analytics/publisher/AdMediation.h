// What the game needs of a service that brings ads.
#pragma once

#include <functional>
#include <string>

#include "core/Game.h"

namespace game::Pellor {

enum class AdKind { Banner, Interstitial, Rewarded };
enum class AdStep { Loaded, LoadFailed, Displayed, DisplayFailed, Hidden, ReceivedReward };

struct AdError {
  int code = 0;
  std::string name;
};

// Something has happened to an ad.
struct AdNotice {
  AdKind kind = AdKind::Banner;
  AdStep step = AdStep::Loaded;
  std::string adUnitId;
  AdError error;  // of a failure
};

class AdMediation {
 public:
  virtual ~AdMediation() = default;

  // It calls these later than whatever asked for them, on any thread.
  struct Listener {
    std::function<void()> initialized;
    std::function<void(AdNotice)> noticed;
  };
  virtual void Initialize(const std::string& sdkKey, Listener listener) = 0;
  virtual bool IsInitialized() const = 0;

  // A banner lies at the lower edge of the screen, unseen until it is shown, and stays loaded. The others are
  // used up by being shown.
  virtual void Load(AdKind kind, const std::string& adUnitId) = 0;
  virtual bool IsReady(AdKind kind, const std::string& adUnitId) const = 0;
  virtual void Show(AdKind kind, const std::string& adUnitId) = 0;
  virtual void HideBanner(const std::string& adUnitId) = 0;
  virtual void ShowMediationDebugger() = 0;
};

}  // namespace game::Pellor
