/*
 * Checks how many seconds are left of the hour, day, week or month on the local clock, and how a
 * remaining time is put into words. The moment a period begins belongs to the new one, so the rest
 * is then a full period and not zero. Some helpers take seconds and others milliseconds, so the
 * tests convert between them. The wording comes from the text table, which has to be stored before
 * the first text is asked for.
 */
#include "config/CfgManager.h"
#include "config/TextTables.h"
#include "core/FontRegistry.h"
#include "core/assets/AssetCache.h"
#include "engine/scene/Time.h"
#include "engine/testing/TestHost.h"
#include "ui/TimeFormatHelper.h"
#include "ui/binding/I18NVM.h"
#include "ui/binding/ViewModelManager.h"

using namespace game;

TEST(TimeFormatHelper, TellsTheRestOfThePeriodOnTheWallClock) {
  TestHost host;
  // Two hours ahead of UTC, so that days, weeks or months reckoned in UTC would fail the checks
  // below.
  Time::SetZoneOffset(2 * 3600);
  // Gives seconds, with the minute fixed at 0: (2024, 5, 1, 7, 59) is 07:00:59, which leaves 3541
  // seconds of the hour.
  const auto at = [](int year, int month, int day, int hour, int second = 0) {
    return TimeFormatHelper::ConvertLocalDateTimeToUtcTimestamp({year, month, day, hour, 0, second}) / 1000;
  };
  EXPECT_EQ(at(1970, 1, 1, 2), 0);
  constexpr int kDay = 86400;
  EXPECT_EQ(TimeFormatHelper::GetHourRestSecond(at(2024, 5, 1, 7)), 3600);
  EXPECT_EQ(TimeFormatHelper::GetHourRestSecond(at(2024, 5, 1, 7, 59)), 3541);
  EXPECT_EQ(TimeFormatHelper::GetTodayRestSecond(at(2024, 5, 1, 0)), kDay);
  EXPECT_EQ(TimeFormatHelper::GetTodayRestSecond(at(2024, 5, 2, 0) - 1), 1);
  // Weeks begin on Monday, so Sunday noon leaves half a day and Monday midnight all seven.
  EXPECT_EQ(TimeFormatHelper::GetWeekRestSecond(at(2024, 5, 5, 12)), kDay / 2);  // a Sunday
  EXPECT_EQ(TimeFormatHelper::GetWeekRestSecond(at(2024, 5, 6, 0)), 7 * kDay);
  EXPECT_EQ(TimeFormatHelper::GetWeekRestSecond(at(2024, 5, 4, 0)), 2 * kDay);
  EXPECT_EQ(TimeFormatHelper::GetMonthRestSecond(at(2024, 1, 31, 0)), kDay);
  EXPECT_EQ(TimeFormatHelper::GetMonthRestSecond(at(2024, 2, 1, 0)), 29 * kDay);
  EXPECT_EQ(TimeFormatHelper::GetTimeFormat(at(2024, 2, 3, 0) * 1000 + 999), "2024/02/03");
  EXPECT_EQ(TimeFormatHelper::GetOffsetSecond(10, 3), -7);
  EXPECT_THROW(TimeFormatHelper::GetOffsetSecond(0, 1LL << 40), std::overflow_error);
}

TEST(TimeFormatHelper, TellsRemainingTimes) {
  TestHost host;
  std::vector<I18N> texts;
  for (const char* key : {"TimeFormat_Day", "TimeFormat_Hour", "TimeFormat_Min", "TimeFormat_DayOnly",
                          "TimeFormat_HourOnly", "TimeFormat_MinOnly", "TimeFormat_SecOnly",
                          "EmailTimeFormat_Day", "EmailTimeFormat_Hour", "EmailTimeFormat_Min"}) {
    // "TimeFormat_DayOnly" becomes "DayOnly {0} {1}", so a result shows the unit chosen and the
    // numbers filled in; a placeholder without a value stays as it is.
    const std::string unit = std::string(key).substr(std::string(key).find('_') + 1) + " {0} {1}";
    texts.push_back({key, {.Chinese = unit, .English = unit}, {}});
  }
  CfgManager::Instance().Store<I18NTable>(texts);
  CachedAssets()["FontRegistry"] = std::make_shared<FontRegistry>();
  ViewModelManager::RegisterViewModel<I18NVM>();

  // 90061 is 86400 + 3600 + 61: one day and one hour, and the rest is dropped.
  EXPECT_EQ(TimeFormatHelper::GetTimeRemain(90061), "Day 1 1");
  EXPECT_EQ(TimeFormatHelper::GetTimeRemain(3600), "Hour 1 0");
  EXPECT_EQ(TimeFormatHelper::GetTimeRemain(59), "Min 0 59");
  EXPECT_EQ(TimeFormatHelper::GetTimeRemain(-61), "Min -1 -1");
  EXPECT_EQ(TimeFormatHelper::GetTimeRemainOnlyBigUnit(86400), "DayOnly 1 {1}");
  EXPECT_EQ(TimeFormatHelper::GetTimeRemainOnlyBigUnit(86399), "HourOnly 23 {1}");
  EXPECT_EQ(TimeFormatHelper::GetTimeRemainOnlyBigUnit(60), "MinOnly 1 {1}");
  EXPECT_EQ(TimeFormatHelper::GetTimeRemainOnlyBigUnit(0), "SecOnly 0 {1}");
  const int64_t now = Time::UnixMilliseconds();
  EXPECT_EQ(TimeFormatHelper::GetTimeFormatRemain(now + 3599900), "Min 59 {1}");
  EXPECT_EQ(TimeFormatHelper::GetTimeFormatRemain(now + 2 * 86400000), "Day 2 {1}");
  // A time that has passed counts as 0 minutes here, whereas GetTimeRemain goes below zero.
  EXPECT_EQ(TimeFormatHelper::GetTimeFormatRemain(now - 5000), "Min 0 {1}");
}
