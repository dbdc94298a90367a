// An ad service that does what a test tells it:
//
//   ScriptedAds& ads = ScriptedAds::Start();   // an ad of each kind is ready
//   ... the game asks for one ...
//   ads.Watch();                               // or BreakOff(); the caller hears of it 0.3 s later
#pragma once

#include <set>

#include "analytics/publisher/AdsManager.h"

namespace game {

struct ScriptedAds : Pellor::AdMediation {
  using Kind = Pellor::AdKind;
  using Step = Pellor::AdStep;

  static ScriptedAds& Start() {
    const auto ads = std::make_shared<ScriptedAds>();
    Pellor::AdsManager& manager = Pellor::AdsManager::Instance();
    manager.UseService(ads);
    manager.Init("key");
    manager.InitIAD("between");
    manager.InitRAD("reward");
    return *ads;
  }

  void Tell(Kind kind, Step step, Pellor::AdError error = {}) {
    listener.noticed({kind, step, kind == Kind::Rewarded ? "reward" : "between", std::move(error)});
  }
  void Watch() {
    for (const Step step : {Step::Displayed, Step::ReceivedReward, Step::Hidden}) Tell(Kind::Rewarded, step);
  }
  void BreakOff(Kind kind = Kind::Rewarded) {
    for (const Step step : {Step::Displayed, Step::Hidden}) Tell(kind, step);
  }

  bool isInitialized = true;
  bool hasAds = true;  // false: none is ready
  int loads = 0, shows = 0;
  bool isBannerSeen = false;
  Listener listener;

  void Initialize(const std::string&, Listener given) override { listener = std::move(given); }
  bool IsInitialized() const override { return isInitialized; }
  void Load(Kind kind, const std::string&) override {
    ++loads;
    m_loaded.insert(kind);
  }
  bool IsReady(Kind kind, const std::string&) const override { return hasAds && m_loaded.contains(kind); }
  void Show(Kind kind, const std::string&) override {
    ++shows;
    m_loaded.erase(kind);
    isBannerSeen |= kind == Kind::Banner;
  }
  void HideBanner(const std::string&) override { isBannerSeen = false; }
  void ShowMediationDebugger() override {}

 private:
  std::set<Kind> m_loaded;
};

}  // namespace game
