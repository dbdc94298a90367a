/*
 * Opens a folder that holds an unreadable player file and checks that its number stays taken: the
 * next player gets 10002, and the bytes remain for a rescue.
 */
#include "gameserver/service/PlayerFile.h"

#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "engine/device/Application.h"
#include "engine/testing/TestHost.h"

using namespace game;

TEST(PlayerFiles, ANewPlayerNeverTakesTheFileOfOneThatCantBeRead) {
  TestHost host;
  const std::string folder = Application::DataFolder();
  ASSERT_TRUE(WriteFile(folder + "/10001.json", "rubbish"));
  PlayerFiles players(folder);
  EXPECT_TRUE(host.Logged("10001.json can't be read"));
  EXPECT_EQ(players.Add().uid, 10002);
  EXPECT_EQ(ReadFile(folder + "/10001.json"), "rubbish");
}
