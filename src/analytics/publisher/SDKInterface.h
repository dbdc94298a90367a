/*
 * Fixes what PellorSDK and the starters agree on: a starter receives its settings as a map from
 * the names below to strings or booleans, and picks out those it needs.
 */
#pragma once

#include <string>
#include <variant>

#include "analytics/publisher/AdMediation.h"
#include "core/Game.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Reflection.h"

namespace game::Pellor {

// These names become part of the template names, so renaming one means renaming its resource too.
enum class SDKType { Social, GameStats, KestovaAnalysis, Attribution, AdMediation };
ENUM_NAMES(SDKType, Social, GameStats, KestovaAnalysis, Attribution, AdMediation)

namespace SDKInitParamKey {
constexpr const char* ApiKey = "ApiKey";
constexpr const char *AppId = "AppId", *ChannelId = "ChannelId", *EnableDebug = "EnableDebug";
constexpr const char *SdkKey = "SdkKey", *BADId = "BADId", *IADId = "IADId", *RADId = "RADId";
}  // namespace SDKInitParamKey

using SDKParams = OrderedMap<std::string, std::variant<std::string, bool>>;

// What starts one outside service.
class SDKInterface {
 public:
  virtual ~SDKInterface() = default;
  virtual void Init(const SDKParams& parameters) = 0;
};

}  // namespace game::Pellor
