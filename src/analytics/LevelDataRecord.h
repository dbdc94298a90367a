#pragma once

#include <algorithm>
#include <bit>
#include <optional>
#include <string>

#include "core/Game.h"

namespace game {

// The bytes in which the course of one level is recorded.
struct LevelDataRecord {
  float timestamp = 0;
  int levelID = 0;
  int levelMode = 0;
  std::optional<std::string> data;  // from init to end

  void init() { data = ""; }
  // The whole buffer, as the server expects it: zeros follow what was written.
  std::string getResult() const {
    std::string buffer = data.value_or("");
    buffer.resize(std::bit_ceil(std::max<size_t>(buffer.size(), 256)));
    return buffer;
  }
  void end() { data.reset(); }
};

}  // namespace game
