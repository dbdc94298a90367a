#pragma once

#include "core/Game.h"

namespace game {

// Steps of the tutorials that the analytics service hears of, by its numbers.
enum class TutorialProfilerPoint { Cancel_ScoreComment = 55, Trigger_DailyAttendance = 63 };

}  // namespace game
