#pragma once

#include <map>
#include <memory>
#include <string>

#include "core/TSingleton.h"

namespace game {

// The levels' pictures: the plan of the map, drawn onto the level's tile of the atlas "Level_MiniMap". A tile
// that has a symbol keeps its map secret.
class MiniMaps : public TSingleton<MiniMaps> {
 public:
  // None for a level without a tile.
  std::shared_ptr<Sprite> Of(int levelID);

 private:
  friend class TSingleton<MiniMaps>;
  MiniMaps() = default;

  struct Drawn {
    std::string map;  // the editor may save another one
    std::shared_ptr<Sprite> picture;
  };
  std::map<int, Drawn> m_drawn;
};

}  // namespace game
