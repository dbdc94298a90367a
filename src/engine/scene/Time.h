// The clocks of the game. All are latched at the beginning of a frame.
#pragma once

#include <cstdint>

namespace engine {

class Time {
 public:
  // The frame's length; inside a fixed step, the step's.
  static float Delta();
  // The same without the time scale.
  static float UnscaledDelta();
  // Since the start, above 0 in the first frame.
  static float Now();
  static float UnscaledNow();
  static float FixedDelta();
  static int FrameCount();
  static int FixedStepCount();

  static float Scale();
  // Acts from the next frame on. Not below 0.
  static void SetScale(float scale);

  static int64_t UnixSeconds();
  static int64_t UnixMilliseconds();
  // Seconds that the device's time zone is ahead of UTC at the given moment.
  static int ZoneOffset(int64_t unixSeconds);

  // Frames per second to hold; 0 for as many as the display shows.
  static int TargetFrameRate();
  static void SetTargetFrameRate(int framesPerSecond);

  // For tests: a fixed wall clock, which frames move on, and a fixed zone.
  static void SetUnixTime(double seconds);
  static void SetZoneOffset(int seconds);
};

// The date and time that a clock on the device's wall shows.
struct LocalTime {
  int year = 1970, month = 1, day = 1, hour = 0, minute = 0, second = 0;
  int weekday = 4;  // 0: Sunday
  static LocalTime Of(int64_t unixSeconds);
  static LocalTime Utc(int64_t unixSeconds);  // on a clock in Greenwich
  static LocalTime Now() { return Of(Time::UnixSeconds()); }
};

}  // namespace engine
