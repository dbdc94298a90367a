// On the object of each of the prototype's tiles. Its origin lies on the floor of its centre cell.
#pragma once

#include <memory>
#include <vector>

#include "config/TileTables.h"
#include "core/MathExt.h"
#include "editor/prototype/model/TileAbilities.h"
#include "engine/scene/SceneObject.h"

namespace game::prototype {

class Tile_ : public Component {
 public:
  int ID = 0;                                        // of its kind
  int RotateRec = 0;                                 // quarter turns to the left
  Int2 OriginCenterGridIndex = Vector2IntExt::Null;  // only of one that is placed for play

  const TileInfo_& Info() const;
  TileType_ Type() const { return Info().Type; }
  void Turn(int quarters);

  // Makes its abilities, or resets those that it has.
  void Init();
  // Ends them.
  void Destroy();

 private:
  std::vector<std::unique_ptr<ATileAbility>> abilities;
};

}  // namespace game::prototype
