// Traps that grow in the trap lab.
#pragma once

#include <string>
#include <vector>

#include "core/Game.h"

namespace game {

namespace TrapEnhanceEvent {

// Plain records of traps that grow in the lab, with the trap's ID and level first in each. Skill
// lists are held by value, so a stored copy stays valid after the sender's own lists change.
struct TrapGrowth {
  int trapID = 0;
  int trapLevel = 0;
  int matID = 0;
  int matNum = 0;
};
struct TrapPoint {
  int trapID = 0;
  int trapLevel = 0;
  std::string enhancenProp;
  std::vector<int> skills;
};
struct TrapSkillRefresh {
  int trapID = 0;
  int trapLevel = 0;
  std::vector<int> lockSkills;
  std::vector<int> skills;
  int matID = 0;
  int matNum = 0;
  int coinNum = 0;
};
struct TrapSkillChoice {
  int trapID = 0;
  int trapLevel = 0;
  std::vector<int> skills;
  int choiceSkill = 0;
};

}  // namespace TrapEnhanceEvent

}  // namespace game
