/*
 * Stores values, resets the world in place of a restart and reads them back, once from a good file
 * and once from a damaged one.
 */
#include "engine/device/Preferences.h"

#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "engine/device/Application.h"
#include "engine/scene/World.h"
#include "engine/testing/TestHost.h"

using namespace engine;

TEST(Preferences, ValuesOutliveARunAndKeepTheirType) {
  TestHost host;
  EXPECT_EQ(Preferences::GetInt("volume", 7), 7);
  Preferences::SetInt("volume", 3);
  Preferences::SetFloat("speed", 0.1f);
  Preferences::SetText("name", "Zoë");
  Preferences::SetText("old", "x");
  Preferences::Remove("old");
  World::Get().Reset();  // as if started again
  EXPECT_EQ(Preferences::GetInt("volume"), 3);
  // The number isn't turned into the text "3"; asking for another type gives the fallback.
  EXPECT_EQ(Preferences::GetText("volume", "none"), "none");
  EXPECT_EQ(Preferences::GetFloat("speed"), 0.1f);
  EXPECT_EQ(Preferences::GetText("name"), "Zoë");
  EXPECT_FALSE(Preferences::Has("old"));
  Preferences::SetText("volume", "loud");
  // The text has replaced the number, so GetInt falls back to 0.
  EXPECT_EQ(Preferences::GetInt("volume"), 0);

  WriteFile(Application::DataFolder() + "/preferences.json", "{broken");
  World::Get().Reset();
  EXPECT_FALSE(Preferences::Has("name"));
  EXPECT_TRUE(host.Logged("The preferences begin anew"));
}
