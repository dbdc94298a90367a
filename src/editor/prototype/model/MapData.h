// A map as a flat record. Test play builds its own map from it.
#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "savedata/ASaveableData.h"

namespace game::prototype {

class Terrain;

class MapData : public TSaveableData<MapData, 0, 0> {
 public:
  struct Entry {
    int id = 0;
    Int2 center;
    int rotation = 0;
    FIELDS(Entry, id, center, rotation)
  };

  int width = 0, length = 0;  // rows and columns
  std::vector<Entry> tileInfos;
  FIELDS(MapData, width, length, tileInfos)

  void UpdateData(const Terrain& terrain);
};

}  // namespace game::prototype
