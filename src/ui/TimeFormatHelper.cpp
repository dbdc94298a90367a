/*
 * Formats dates and remaining times, and works out how long a period on the local clock still
 * lasts. The calendar functions split a moment with LocalTime::Of and build on SecondOfDay and
 * DateOf; the texts come from I18NVM by key, with the numbers passed in. Units are cut by whole
 * division, so they round down.
 */
#include "ui/TimeFormatHelper.h"

#include <chrono>
#include <stdexcept>

#include "engine/scene/Time.h"
#include "ui/binding/I18NVM.h"

namespace game {

namespace {

constexpr int kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;

// 01:02:03 gives 3600 + 120 + 3 = 3723.
int SecondOfDay(const LocalTime& time) { return time.hour * kHour + time.minute * kMinute + time.second; }

std::chrono::year_month_day DateOf(const LocalTime& time) {
  return std::chrono::year(time.year) / time.month / time.day;
}

}  // namespace

std::string TimeFormatHelper::GetTimeFormat(int64_t milliseconds) {
  const LocalTime date = LocalTime::Of(milliseconds / 1000);
  return Format("{0:0000}/{1:00}/{2:00}", date.year, date.month, date.day);
}

std::string TimeFormatHelper::GetTimeFormatRemain(int64_t targetMilliseconds) {
  // A target in the past counts as 0 seconds left, so it reads as 0 minutes.
  const int64_t seconds = std::max<int64_t>(0, targetMilliseconds - Time::UnixMilliseconds()) / 1000;
  if (seconds >= kDay) return I18NVM::TextOf("EmailTimeFormat_Day", seconds / kDay);
  if (seconds >= kHour) return I18NVM::TextOf("EmailTimeFormat_Hour", seconds / kHour);
  return I18NVM::TextOf("EmailTimeFormat_Min", seconds % kHour / kMinute);
}

int64_t TimeFormatHelper::ConvertLocalDateTimeToUtcTimestamp(const LocalTime& localTime) {
  // Reads the wall time as if it were UTC. With an offset of 7200, a wall time of 12:00 is then
  // moved back to 10:00.
  const std::chrono::sys_seconds wall =
      std::chrono::sys_days(DateOf(localTime)) + std::chrono::seconds(SecondOfDay(localTime));
  const int64_t seconds = wall.time_since_epoch().count();
  // The zone's offset is asked for at the moment itself, which the first guess misses by few hours at most.
  const int64_t guess = seconds - Time::ZoneOffset(seconds);
  // The second lookup matters near a change of the clocks, where the offset at the first reading
  // may differ from the one that applies.
  return (seconds - Time::ZoneOffset(guess)) * 1000;
}

std::string TimeFormatHelper::GetTimeRemain(int64_t seconds) {
  // 93784 seconds give 1 day and 2 hours; the remaining 3 minutes and 4 seconds are dropped.
  if (seconds >= kDay) return I18NVM::TextOf("TimeFormat_Day", seconds / kDay, seconds % kDay / kHour);
  if (seconds >= kHour) return I18NVM::TextOf("TimeFormat_Hour", seconds / kHour, seconds % kHour / kMinute);
  return I18NVM::TextOf("TimeFormat_Min", seconds % kHour / kMinute, seconds % kMinute);
}

std::string TimeFormatHelper::GetTimeRemainOnlyBigUnit(int64_t seconds) {
  if (seconds >= kDay) return I18NVM::TextOf("TimeFormat_DayOnly", seconds / kDay);
  if (seconds >= kHour) return I18NVM::TextOf("TimeFormat_HourOnly", seconds / kHour);
  // Unlike the other texts, this one goes down to seconds, so 59 doesn't read as 0 minutes.
  if (seconds >= kMinute) return I18NVM::TextOf("TimeFormat_MinOnly", seconds / kMinute);
  return I18NVM::TextOf("TimeFormat_SecOnly", seconds % kMinute);
}

int TimeFormatHelper::GetHourRestSecond(int64_t time) {
  // 14:59:30 leaves 30 seconds; on the full hour the result is 3600, not 0.
  return kHour - SecondOfDay(LocalTime::Of(time)) % kHour;
}

// At midnight a whole day is left, so the result is never 0.
int TimeFormatHelper::GetTodayRestSecond(int64_t time) { return kDay - SecondOfDay(LocalTime::Of(time)); }

int TimeFormatHelper::GetWeekRestSecond(int64_t time) {
  // Sunday is 0 and has no day after it in the week; Monday, 1, has six. The outer remainder turns
  // Sunday's 7 into 0.
  const int daysAfterToday = (7 - LocalTime::Of(time).weekday) % 7;
  return daysAfterToday * kDay + GetTodayRestSecond(time);
}

int TimeFormatHelper::GetMonthRestSecond(int64_t time) {
  const std::chrono::year_month_day today = DateOf(LocalTime::Of(time));
  // The calendar finds the last day, leap years included: on 2024/02/28 one whole day follows
  // today.
  const std::chrono::year_month_day last = today.year() / today.month() / std::chrono::last;
  const auto daysAfterToday = (std::chrono::sys_days(last) - std::chrono::sys_days(today)).count();
  return static_cast<int>(daysAfterToday) * kDay + GetTodayRestSecond(time);
}

int TimeFormatHelper::GetOffsetSecond(int64_t current, int64_t target) {
  const int64_t offset = target - current;
  // The cast changes a value that doesn't fit, which the comparison detects. An earlier target
  // gives a negative offset.
  if (offset != static_cast<int>(offset)) throw std::overflow_error("the times lie too far apart");
  return static_cast<int>(offset);
}

}  // namespace game
