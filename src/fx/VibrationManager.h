#pragma once

#include "core/Game.h"
#include "engine/base/Reflection.h"

namespace game {

enum class VibrateType { Light, Medium, Heavy };
ENUM_NAMES(VibrateType, Light, Medium, Heavy)

// Lets the player feel what happens, unless the settings say no.
struct VibrationManager {
  static void Vibrate(VibrateType type);
};

}  // namespace game
