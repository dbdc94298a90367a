// Dates and remaining times as the player reads them, and the time left in the hour, day, week or month on
// the clock of the player's wall.
#pragma once

#include <cstdint>
#include <string>

#include "core/Game.h"

namespace game::TimeFormatHelper {

// Moments in Unix milliseconds.
std::string GetTimeFormat(int64_t milliseconds);  // the date, as 2024/02/29
std::string GetTimeFormatRemain(int64_t targetMilliseconds);
int64_t ConvertLocalDateTimeToUtcTimestamp(const LocalTime& localTime);

// Durations in seconds: in two units, or only in the largest.
std::string GetTimeRemain(int64_t seconds);
std::string GetTimeRemainOnlyBigUnit(int64_t seconds);

// Moments in Unix seconds.
int GetHourRestSecond(int64_t time);
int GetTodayRestSecond(int64_t time);
int GetWeekRestSecond(int64_t time);  // until Monday
int GetMonthRestSecond(int64_t time);
// Throws when it is more than an int can hold.
int GetOffsetSecond(int64_t current, int64_t target);

}  // namespace game::TimeFormatHelper
