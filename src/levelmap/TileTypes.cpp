/*
 * Turns a map token's mode and number into the name of its TileInfo row, either plainly or through
 * the special names of challenge maps.
 */
#include "levelmap/TileTypes.h"

#include "engine/base/Text.h"

namespace game::TileModeTranslation {

std::string ModeIDKey(TileMode mode, int id) { return Format("{0}_{1}", mode, id); }

std::string ModeIDForDareKey(TileMode mode, int id) {
  switch (mode) {
    case TileMode::NormalWall:
      return "TrapWall";
    case TileMode::DecorativeWall:
      // Numbers without a name of their own fall back to the plain key, so 1 gives
      // DecorativeWall_1.
      return id == 0 ? "DecorativeWall" : id == 3 ? "IceWall" : ModeIDKey(mode, id);
    case TileMode::Water:
      return "Water";
    case TileMode::Road:
      return id == 0 ? "TrapRoad" : id == 2 ? "NormalRoad" : id == 4 ? "Track" : ModeIDKey(mode, id);
    case TileMode::MoveWall:
      return id == 0 ? "MoveWallFixDir" : id == 2 ? "MoveWallOneBan" : "MoveWall";
    case TileMode::Other:
      return "TrapRoad";
  }
  return ModeIDKey(mode, id);
}

}  // namespace game::TileModeTranslation
