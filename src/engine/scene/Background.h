// Counts the work that goes on beside the frames (worker threads, requests), so that a host that steps faster
// than real time can wait for it.
#pragma once

#include <functional>

namespace engine {

class Background {
 public:
  // Names a piece of work that is given up after the given time. Any thread.
  static int Begin(double longestSeconds);
  // The piece has ended; done runs on the main thread in the next task phase. Any thread.
  static void End(int id, std::function<void()> done);
  // Blocks until nothing is under way, or all that is has been given up, or for this long.
  static void WaitForAll(double longestSeconds = 1e6);
  // Each task phase begins with WaitForAll, so that the frame in which a result is heard doesn't depend on
  // how fast the machine is.
  static void AwaitInEachFrame();
};

}  // namespace engine
