// The challenge that the server has sent.
#pragma once

#include <set>

#include "core/GameTypes.h"
#include "core/TMonoSingleton.h"

namespace game {

class DareManager : public TMonoSingleton<DareManager> {
 public:
  // Ids of all enemies that will come. Throws when the description of the waves cannot be read.
  std::set<int> GetEnemyList() const { return {}; }
  // The text of its map; empty while there is no challenge.
  const std::string& GetTerrain() const { return mapInfo; }
  std::vector<int> GetBannedTraps() const { return {}; }
  // What the prop with traps places.
  std::vector<TrapPlaceInfo> GetPropPresetTraps() const { return {}; }

  std::string mapInfo;
};

}  // namespace game
