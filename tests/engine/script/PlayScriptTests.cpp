/*
 * Plays short scripts given as text and checks what they did or the message with which they ended.
 * Played turns both outcomes into one string: a script's error, "escaped" if the key was seen, or
 * nothing.
 */
#include "engine/script/PlayScript.h"

#include <gtest/gtest.h>

#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/testing/TestHost.h"

using namespace engine;

namespace {

std::string Played(TestHost& host, const std::string& text) {
  const Task<> script = PlayScript::Play(text, "a.txt");
  bool sawEscape = false;
  host.RunUntil([&] {
    // A key goes down for one frame, so it is looked for at each poll and remembered until the
    // script is done.
    sawEscape = sawEscape || Input::WentDown(Key::Escape);
    return script.IsDone();
  });
  try {
    // Throws the error that ended the script, if there was one.
    script.Result();
    return sawEscape ? "escaped" : "";
  } catch (const std::exception& error) {
    return error.what();
  }
}

// Has unsaved work, and asks before the program ends.
struct Asker : Component, QuitGuard {
  bool MayQuit() override { return false; }
};

}  // namespace

TEST(PlayScript, LinesRunOneAfterAnother) {
  TestHost host;
  SceneObject::Create("asker").Add<Asker>();
  PlayScript::AddCommand("say twice", [](ScriptArguments words) -> Task<> {
    Log::Info("{0} {0}", words.Text(0));
    co_return;
  });
  // Mixes both kinds of line ends, remarks, an empty line and a quoted word. The quit at the end
  // goes through although Asker refuses.
  EXPECT_EQ(Played(host, "# remark\n\nwait 0.5\r\nlog \"a b\"  # x\nsay twice hi\nkey Escape\nquit"),
            "escaped");
  EXPECT_NEAR(Time::Now(), 0.6f, 0.05f);
  EXPECT_EQ(host.TakeLog(), (std::vector<std::string>{"a b", "hi hi"}));
  EXPECT_TRUE(Device::Requests().quits);
}

TEST(PlayScript, ALineThatCannotBeDoneEndsItWithItsPlace) {
  TestHost host;
  EXPECT_EQ(Played(host, "wait 0.1\nwait long\nquit"), "a.txt:2: 'long' is no number");
  EXPECT_EQ(Played(host, "key Nowhere"), "a.txt:1: there is no key 'Nowhere'");
  EXPECT_EQ(Played(host, "\ndance"), "a.txt:2: there is no command 'dance'");
  EXPECT_EQ(Played(host, "log"), "a.txt:1: a word is missing");
  EXPECT_FALSE(Device::Requests().quits);
}
