#pragma once

#include <string>

#include "analytics/publisher/AdMediation.h"

namespace game::Pellor {

// Stands in for a service that brings ads: it always has one, the view "StandInAd", and asks nobody for it.
class StandInAds : public AdMediation {
 public:
  void Initialize(const std::string& sdkKey, Listener listener) override;
  bool IsInitialized() const override { return m_isInitialized; }
  void Load(AdKind kind, const std::string& adUnitId) override;
  bool IsReady(AdKind kind, const std::string&) const override { return m_isReady[static_cast<int>(kind)]; }
  void Show(AdKind kind, const std::string& adUnitId) override;
  void HideBanner(const std::string& adUnitId) override;
  void ShowMediationDebugger() override;

 private:
  Listener m_listener;
  bool m_isInitialized = false;
  bool m_isReady[3] = {};  // by kind
};

}  // namespace game::Pellor
