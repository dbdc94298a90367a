/*
 * Makes a write fail halfway with a file size limit and checks that the old content survives.
 */
#include "engine/base/Files.h"

#include <gtest/gtest.h>
#include <sys/resource.h>

#include "engine/device/Application.h"
#include "engine/testing/TestHost.h"

using namespace engine;

TEST(Files, OneThatMayNotGrowKeepsItsContent) {
  TestHost host;
  const std::string path = Application::DataFolder() + "/a";
  ASSERT_TRUE(WriteFile(path, "old"));
  rlimit usual;
  getrlimit(RLIMIT_FSIZE, &usual);
  const rlimit small{1000, usual.rlim_max};
  setrlimit(RLIMIT_FSIZE, &small);
  const bool isWritten = WriteFile(path, std::string(5000, 'x'));
  // The limit holds for the whole process, so it is lifted before anything else writes.
  setrlimit(RLIMIT_FSIZE, &usual);
  EXPECT_FALSE(isWritten);
  EXPECT_EQ(ReadFile(path), "old");
}
