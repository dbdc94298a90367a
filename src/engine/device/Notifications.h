// Messages that the device shows to the player at a later time.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

struct Notification {
  int id = 0;
  std::string title, text;
  int64_t time = 0;    // in Unix seconds
  int64_t repeat = 0;  // seconds until it comes again; 0: once
};

// On a computer they are shown on the desktop, and only while the game runs.
class Notifications {
 public:
  // Takes the place of the one with the same id.
  static void Schedule(Notification notification);
  static void Cancel(int id);
  static bool IsScheduled(int id);
  static const std::vector<Notification>& Scheduled();
};

}  // namespace engine
