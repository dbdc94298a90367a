#pragma once

#include <string>
#include <variant>

#include "core/Game.h"
#include "engine/base/Json.h"
#include "engine/base/OrderedMap.h"

namespace game::Pellor {

// What the game tells an outside service about an event: values by name, in their order.
using ServiceValue = std::variant<std::string, int, float, double>;
using ServiceValues = OrderedMap<std::string, ServiceValue>;

// Stands in for the services for attribution, social events and analytics. What each is told becomes a line
// of JSON in "services/NAME.log" of the player's data folder, and goes nowhere else:
//
//   {"setCustomEvent":["round_fps","round_fps",{"level_id":"2-5","fps":30},""]}
struct ServiceJournal {
  static constexpr const char *kAttribution = "attribution", *kSocial = "social", *kGameStats = "gamestats",
                              *kAnalysis = "analysis";

  static void Write(const std::string& service, const std::string& call, const ServiceValues& values = {});
  static void WriteJson(const std::string& service, const std::string& call, const std::string& json);
  static std::string PathOf(const std::string& service);
  static std::string ToJsonObject(const ServiceValues& values);
};

}  // namespace game::Pellor
