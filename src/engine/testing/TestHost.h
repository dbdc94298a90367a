// A clean world for one test, stepped by hand:
//
//   TestHost host;
//   auto& door = SceneObject::Create("Door").Add<Door>();
//   host.Run(1.5);
//   EXPECT_TRUE(door.IsOpen());
//
// It resets singletons, services and scenes when it begins and ends, fixes the clocks and the random seed,
// gives the player's data an empty folder, and keeps the log. Errors that a test doesn't take from the log
// make it fail, so that none goes unnoticed.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/scene/Task.h"

namespace engine {

class TestHost {
 public:
  TestHost();
  ~TestHost();
  TestHost(const TestHost&) = delete;
  TestHost& operator=(const TestHost&) = delete;

  // One frame of this length. Waits first for requests and worker tasks, up to their own time-outs.
  void Step(double seconds = 0.02);
  // Frames of 0.02 s that make up this real time.
  void Run(double seconds);
  // Steps until the condition holds; false when it doesn't within the given real time of the game.
  template <class Condition>
  bool RunUntil(Condition&& condition, double longest = 10) {
    for (double time = 0; time < longest; time += 0.02) {
      if (condition()) return true;
      Step();
    }
    return condition();
  }
  // Steps until the task is done; gives its result or throws its error.
  template <class T>
  T Await(const Task<T>& task) {
    RunUntil([&] { return task.IsDone(); });
    return T(task.Result());
  }
  // For one frame.
  void PressKey(Key key);

  // The log since the last call.
  std::vector<std::string> TakeLog();
  std::vector<std::string> TakeLog(LogLevel level);
  // True, and the line is taken, when one holds the text.
  bool Logged(std::string_view text);

 private:
  void Collect();
  std::vector<LogLine> m_log;
  std::string m_folder;  // of the player's data
};

}  // namespace engine
