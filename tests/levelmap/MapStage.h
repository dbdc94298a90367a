// A clean world with the game's tables and a small map on the real TerrainManager, ready for path finding.
// Its upper left corner lies at the origin and its ground at height 0: the cell (row, column) has its middle
// at (column + 0.5, 0, -row - 0.5).
//
//   MapStage stage({"#####",
//                   "S.I.C",
//                   "##~##"});
//
//   .  road                   #  wall that takes traps    ~  water              (blank)  abyss
//   ,  road without traps     X  wall that takes none     I  ice wall           T  TNT
//   S  spawn point            C  candy                    B  buff road          D  road that hurts
//   > < ^ v  track            M  moving wall on a track to the right            ?  virtual wall
//   P  portal that faces left and leads to Q, which faces right
//
// The legend gives other letters, or other meanings, as the cells of a map's file. No level runs: nobody
// answers LevelLogicAttribute, and walls stand still until StartMovingWalls.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/events/TerrainEvent.h"
#include "engine/testing/TestHost.h"
#include "levelmap/TerrainManager.h"

namespace game {

using MapLegend = std::map<char, std::string>;

// The text of a map's file.
std::string MapText(const std::vector<std::string>& rows, const MapLegend& legend = {});

struct MapStage : TestHost {
  static constexpr int kLevel = 9999;  // no table knows it

  explicit MapStage(const std::vector<std::string>& rows, const MapLegend& legend = {});
  // Clears the map away and builds another.
  void Build(const std::vector<std::string>& rows, const MapLegend& legend = {});
  // For tests without a level. It answers the level's flags: all are true.
  void StartMovingWalls();
  // The empty saves of a new player, which traps need.
  void LoadNewPlayer() { LoadNewPlayer(*this); }
  static void LoadNewPlayer(TestHost& host);

  TerrainManager& Terrain() const { return TerrainManager::Instance(); }
  Tile& At(Int2 cell) const { return *Terrain().Tiles[cell]; }
  // Where things stand on the cell.
  Vec3 Place(Int2 cell) const { return At(cell).CraftPos(); }
  // A component of what stands on the cell: an IceWall, a PortalWall.
  template <class T>
  T& Upper(Int2 cell) const {
    return *Terrain().TerrainTiles[cell]->UpperTile->Get<T>();
  }
};

}  // namespace game
