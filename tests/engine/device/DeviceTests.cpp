/*
 * Calls the engine's device services on a fresh TestHost and reads back what they have recorded or
 * done. World::Get().Reset() stands for a new start in the middle of a test, and stepping the host
 * moves the time that notifications go by.
 */
#include "engine/device/Device.h"

#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <thread>

#include "engine/device/Application.h"
#include "engine/device/Notifications.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"
#include "engine/testing/TestHost.h"

using namespace engine;

TEST(Device, KeepsItsIdAndRemembersWhatItIsAsked) {
  TestHost host;
  const std::string id = Device::Id();
  EXPECT_EQ(id.size(), 32u);
  Device::SetClipboardText("copied");
  EXPECT_EQ(Device::ClipboardText(), "copied");
  Device::OpenLink("https://example.org/?a=1&b=$(x)");
  Device::OpenLink("file:///etc/passwd");
  Device::OpenLink("--help");
  EXPECT_EQ(Device::Requests().links, std::vector<std::string>{"https://example.org/?a=1&b=$(x)"});
  EXPECT_TRUE(host.Logged("Not a link: \"--help\""));
  World::Get().Reset();
  EXPECT_EQ(Device::Id(), id);
  EXPECT_TRUE(Device::Requests().links.empty());
}

TEST(Device, StartsProgramsWithoutAShell) {
  TestHost host;
  // A shell would split this name and run the bracket. The file gets exactly this name if it is
  // passed on as one argument.
  const std::string file = Application::DataFolder() + "/a b; $(exit) '*'";
  Device::Start({"touch", file});
  // The file may appear after Start has returned, so this waits up to 200 × 5 ms, one second.
  for (int i = 0; i < 200 && !std::filesystem::exists(file); ++i)
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  EXPECT_TRUE(std::filesystem::exists(file));
}

namespace {
class Saver : public Component {
 public:
  void OnApplicationPause(bool paused) override { saves += paused; }
  int saves = 0;
};
}  // namespace

TEST(Device, QuittingLetsTheGameSave) {
  TestHost host;
  auto& saver = SceneObject::Create("saver").Add<Saver>();
  World::Get().SetApplicationPaused(true);  // minimised, which is no end
  // The pause above has already saved once, so the count starts again for quitting alone.
  saver.saves = 0;
  Device::Quit();
  Device::Quit();
  EXPECT_EQ(saver.saves, 1);
  EXPECT_TRUE(Device::Requests().quits);
}

TEST(Notifications, ComeWhenTheyAreDue) {
  TestHost host;
  const int64_t now = Time::UnixSeconds();
  Notifications::Schedule({.id = 1, .title = "first", .time = now + 10});
  Notifications::Schedule({.id = 1, .title = "second", .time = now + 5});
  Notifications::Schedule({.id = 2, .time = now + 5, .repeat = 60});
  Notifications::Schedule({.id = 3, .time = now + 5});
  Notifications::Cancel(3);
  Notifications::Cancel(4);
  ASSERT_EQ(Notifications::Scheduled().size(), 2u);
  host.Step(130);
  host.Step();
  EXPECT_FALSE(Notifications::IsScheduled(1));
  ASSERT_TRUE(Notifications::IsScheduled(2));
  // Due at 5 and then after each 60 seconds, it has passed 5, 65 and 125 within the 130 seconds,
  // so 185 is next.
  EXPECT_EQ(Notifications::Scheduled()[0].time, now + 185);
}
