#pragma once

#include <string>

#include "core/Game.h"

namespace game {

// The bytes in which the course of one level is recorded.
struct LevelDataRecord {
  float timestamp = 0;
  int levelID = 0;
  int levelMode = 0;
  std::string data;

  void init() { data.clear(); }
  const std::string& getResult() const { return data; }
  void end() { data = std::string(); }
};

}  // namespace game
