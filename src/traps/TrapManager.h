// Knows which traps stand where in the running level.
#pragma once

#include <array>
#include <map>

#include "core/TMonoSingleton.h"
#include "levelmap/Grid.h"
#include "traps/TrapBase.h"

namespace game {

class MoveTile;

// The traps of a cell or of a moving wall.
struct TrapMapUnit {
  // On its sides: ahead (+z), right, behind and left. The last one stands in the wall's place.
  std::array<Ref<TrapBase>, 5> WallTrap;
};

class TrapManager : public TSceneSingleton<TrapManager> {
 public:
  // Once the level's map is there, and before it goes.
  void Init();
  void Clear();

  // Of the wall that stands on the cell now, if one moves there. None outside the map.
  TrapMapUnit* GetTrapMapUnit(Int2 cell);

 private:
  Grid<TrapMapUnit> m_trapMap;
  std::map<const MoveTile*, TrapMapUnit> m_moveTileTrapMap;
};

}  // namespace game
