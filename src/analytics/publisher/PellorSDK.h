#pragma once

#include <string>

#include "analytics/publisher/SDKInterface.h"
#include "core/TMonoSingleton.h"

namespace game::Pellor {

// Starts the outside services that are switched on, each by a starter from the built-in resources below
// "Publisher/". It stands in the first scene, whose data holds its settings.
class PellorSDK : public TMonoSingleton<PellorSDK> {
 public:
  bool EnableLog = false;
  bool EnableAttribution = false;
  std::string AttributionApiKey;
  bool EnableSocial = false, EnableGameStats = false;
  bool EnableKestovaAnalysis = false, EnableKestovaAnalysisDebug = false;
  std::string AndroidAppId, AndroidChannelId;
  bool EnableAdMediation = false;
  std::string AdMediationSdkKey;
  // The units for banners, interstitials and rewarded ads.
  std::string AndroidBADId, AndroidIADId, AndroidRADId;
  FIELDS(PellorSDK, EnableLog, EnableAttribution, AttributionApiKey, EnableSocial, EnableGameStats,
         EnableKestovaAnalysis, EnableKestovaAnalysisDebug, AndroidAppId, AndroidChannelId, EnableAdMediation,
         AdMediationSdkKey, AndroidBADId, AndroidIADId, AndroidRADId)

  void OnCreate() override;
  void InitSDK(SDKType type, const SDKParams& parameters = {});
  // Of keys it tells only the name.
  static void PrintInitParams(const std::string& title, const SDKParams& parameters);

 private:
  void Init();
  SceneObject* InitComponent(const std::string& name);
};

}  // namespace game::Pellor
