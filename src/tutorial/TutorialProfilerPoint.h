#pragma once

#include "core/Game.h"

namespace game {

// Steps of the tutorials that the analytics service hears of, by its numbers.
enum class TutorialProfilerPoint { Exit_1_1_BackHome = 21, Exit_1_2_BackHome = 32, Exit_1_3_BackHome = 44, Cancel_ScoreComment = 55, Trigger_DailyAttendance = 63 };

}  // namespace game
