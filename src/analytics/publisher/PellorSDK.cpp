/*
 * Reads the switches from the scene and starts a service for each one that is on. For that it
 * copies the service's template below its own object, looks for an SDKInterface on the copy and
 * hands it the parameters. The advertising id is requested at the end, whatever the switches say.
 */
#include "analytics/publisher/PellorSDK.h"

#include "analytics/publisher/GAIDHelper.h"
#include "analytics/publisher/PellorLog.h"
#include "engine/assets/Assets.h"
#include "engine/assets/ObjectTemplate.h"

namespace game::Pellor {

REGISTER_CLASS(PellorSDK)

void PellorSDK::OnCreate() {
  TComponentSingleton::OnCreate();
  // Only the object that Instance returns starts the services, so a duplicate doesn't start them
  // again.
  if (&Instance() == this) Init();
}

void PellorSDK::Init() {
  namespace Key = SDKInitParamKey;
  // Comes first, so that a missing template below is already logged according to the setting.
  PellorLog::EnableLog = EnableLog;
  if (EnableAttribution) InitSDK(SDKType::Attribution, {{Key::ApiKey, AttributionApiKey}});
  if (EnableSocial) InitSDK(SDKType::Social);
  if (EnableGameStats) InitSDK(SDKType::GameStats);
  if (EnableKestovaAnalysis)
    InitSDK(SDKType::KestovaAnalysis, {{Key::AppId, AndroidAppId},
                                       {Key::ChannelId, AndroidChannelId},
                                       {Key::EnableDebug, EnableKestovaAnalysisDebug}});
  if (EnableAdMediation)
    InitSDK(SDKType::AdMediation, {{Key::SdkKey, AdMediationSdkKey},
                                   {Key::BADId, AndroidBADId},
                                   {Key::IADId, AndroidIADId},
                                   {Key::RADId, AndroidRADId}});
  GAIDHelper::Instance().Init();
}

void PellorSDK::InitSDK(SDKType type, const SDKParams& parameters) {
  // SDKType::AdMediation, for example, gives "PellorAdMediation", loaded from
  // "Publisher/PellorAdMediation".
  SceneObject* object = InitComponent("Pellor" + ToText(type));
  // Without a template or a starter on it, the service just stays off and the others still start.
  if (SDKInterface* starter = object ? object->Get<SDKInterface>() : nullptr) starter->Init(parameters);
}

SceneObject* PellorSDK::InitComponent(const std::string& name) {
  const auto source = Assets::LoadBuiltIn<ObjectTemplate>("Publisher/" + name);
  if (!source) {
    PellorLog::E("Can not found: " + name);
    return nullptr;
  }
  SceneObject& copy = source->Copy(&GetTransform());
  copy.SetName(name);
  return &copy;
}

void PellorSDK::PrintInitParams(const std::string& title, const SDKParams& parameters) {
  PellorLog::I("=== " + title + " InitParams Begin ===");
  for (const auto& [name, value] : parameters) {
    // A new secret parameter has to be added here, or its value ends up in the log.
    const bool isSecret = name == SDKInitParamKey::ApiKey || name == SDKInitParamKey::SdkKey;
    PellorLog::I(isSecret ? name
                          : name + ":" + std::visit([](const auto& given) { return ToText(given); }, value));
  }
  PellorLog::I("=== " + title + " InitParams End ===");
}

}  // namespace game::Pellor
