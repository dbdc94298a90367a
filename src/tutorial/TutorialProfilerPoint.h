#pragma once

#include "core/Game.h"

namespace game {

// Steps of the tutorials that the analytics service hears of, by its numbers.
enum class TutorialProfilerPoint { Trigger_DailyAttendance = 63 };

}  // namespace game
