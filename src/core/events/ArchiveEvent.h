// The player's saved game.
#pragma once

#include "core/Signal.h"

namespace game {

enum class PropComeFromType;
enum class PropCostForType;

namespace ArchiveEvent {

struct Load : Signal {};
struct OnROIItemCountChanged {
  int ID = 0;
  int DeltaCount = 0;
  PropComeFromType ComeFromType{};
  PropCostForType CostForType{};
};

}  // namespace ArchiveEvent

}  // namespace game
