#include "traps/TrapManager.h"

#include "levelmap/Tile.h"

namespace game {

REGISTER_CLASS(TrapManager)

namespace {
const TileGrid* Tiles() { return GlobalInfos::Get<const TileGrid*>(TerrainAttribute::Tiles); }
}  // namespace

void TrapManager::Init() {
  Clear();
  if (const TileGrid* tiles = Tiles()) m_trapMap = Grid<TrapMapUnit>(tiles->Size());
}

void TrapManager::Clear() {
  m_trapMap = {};
  m_moveTileTrapMap.clear();
}

TrapMapUnit* TrapManager::GetTrapMapUnit(Int2 cell) {
  const TileGrid* tiles = m_trapMap.Contains(cell) ? Tiles() : nullptr;
  if (!tiles) return nullptr;
  const MoveTile* wall = (*tiles)[cell]->moveTile;
  return wall ? &m_moveTileTrapMap[wall] : &m_trapMap[cell];
}

}  // namespace game
