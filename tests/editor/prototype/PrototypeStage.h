// The prototype's tile catalogue, with the game's tables.
#pragma once

#include <gtest/gtest.h>

#include "editor/prototype/model/TileManager.h"
#include "tests/levelmap/MapStage.h"

namespace game::prototype {

// Rows of _TileInfo.
enum PrototypeTile { kRoad = 1, kWater, kWall, kFence, kStart, kGoal, kTrack, kMovingWall, kLongFence };

struct PrototypeStage : MapStage {
  PrototypeStage() : MapStage({"."}) {
    Terrain().Clear();
    LoadNewPlayer();
    TileManager::Instance().Init();
  }
};

}  // namespace game::prototype
