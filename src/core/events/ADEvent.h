// Advertisements. AD_Type is "Reward" or "Inter".
#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "core/Signal.h"

namespace game {

namespace ADEvent {

struct ADLoadingEvent {
  std::string AD_Type;
  bool Loading_Result = false;
  int Error_Code = 0;
  int64_t Loading_Time = 0;
};
struct ADClickEvent {
  bool ADClick_Result = false;
  std::string AD_Type;
  int64_t AD_Start_Time = 0;  // Unix seconds
  int64_t AD_End_Time = 0;    // Unix seconds
  std::string AD_Position;
};
struct ADRequestEvent {
  std::string AD_Type;
};
struct ADTryToShowEvent {
  std::string AD_Type;
};
struct ADShowEvent {
  std::string AD_Type;
};
struct ADNoReadyEvent {
  std::string AD_Type;
};
struct ADShowFailEvent {
  std::string AD_Type;
  int Error_Code = 0;
};
struct OnAdRewarded : Signal {};
// Asks for an ad with a reward. closed hears whether the player has earned it.
struct ShowRewardAD {
  std::function<void(bool isRewarded)> closed;
  std::string position;
};

}  // namespace ADEvent

}  // namespace game
