/*
 * Answers where a cell's parts lie, what it costs to cross and which of its sides are free for
 * traps, and switches the cell between floor and wall. Sides and the parent for traps are looked
 * up on the moving wall while one stands there, otherwise in the cell itself. Floor changes write
 * m_floor first and then go through SetAsFloor, which applies it and reports the weight through
 * SetObstacleWeight. A TileGrid keeps its cells in one shared block and hands out pointers into
 * it.
 */
#include "levelmap/Tile.h"

#include "config/CfgManager.h"
#include "config/TileTables.h"
#include "core/GameFunction.h"
#include "core/events/TerrainEvent.h"
#include "levelmap/TerrainManager.h"
#include "levelmap/tiles/MoveTile.h"

namespace game {

namespace {

constexpr float kFallDepth = 10;

// Asked for very often, so not through the attributes.
float CellEdge() { return TerrainManager::Exists() ? TerrainManager::Instance().Size : 1; }

float WeightOfKind(const std::string& name) {
  const TileInfo* info = CfgManager::GetTable<TileInfoTable>().GetRecord(name);
  if (!info) Log::Error("TileInfo has no row '{0}'.", name);
  return info ? ObstacleWeightOf(*info) : kImpassable;
}

}  // namespace

float ObstacleWeightOf(const TileInfo& info) {
  return info.ObstacleWeight == -1 ? kImpassable : info.ObstacleWeight;
}

int Tile::GetWallDiractionIndex(Vec3 direction) {
  const auto found = std::ranges::find(wallDiractions, direction);
  return found == wallDiractions.end() ? -1 : static_cast<int>(found - wallDiractions.begin());
}

Vec3 Tile::GetWallDiraction(int index) {
  return index >= 0 && index < 4 ? wallDiractions[static_cast<size_t>(index)] : Vec3();
}

Vec3 Tile::CraftPos() const { return TilePosition() + Vec3(0, CellEdge() * 0.5f, 0); }

Vec3 Tile::WallPos() const { return TilePosition() + Vec3(0, CellEdge(), 0); }

// With an edge of 1, things stand at height 0 on a cell whose middle is at -0.5; over water or sky
// they can fall to -10.
float Tile::BottomHeight() const { return CraftPos().y - (IsWater() || IsSky() ? kFallDepth : 0); }

Transform* Tile::TrapRoot() const { return moveTile ? moveTile->tile : m_trapRoot; }

void Tile::SetObstacleWeight(float weight) {
  if (weight == m_ObstacleWeight) return;
  auto& bus = EventManager_::Instance();
  // Listeners are told before the new weight is stored, so during the event ObstacleWeight still
  // gives the old one. The change is a local object sent by address, so a listener has to copy
  // what it wants to keep.
  if (const auto cell = bus.DispatchUniqueEvent(TerrainEvent::Position2GridIndex{TilePosition(), true})) {
    const ChangedNodeInfo change{cell->index, weight};
    bus.DispatchEvent(TerrainEvent::TerrainGraphChanged{&change});
  }
  m_ObstacleWeight = weight;
}

int Tile::NearestSide(Vec3 direction) const {
  return GetWallDiractionIndex(
      GameFunction::NearestDir(direction, moveTile ? moveTile->tile.Get() : nullptr));
}

HoldType Tile::IsHold_Wall(int side) const {
  if (side < 0 || side > 3) return HoldType::None;
  if (moveTile) return moveTile->IsHold_Wall(side);
  return IsWall() ? isHold_Wall[static_cast<size_t>(side)] : HoldType::None;
}

void Tile::SetIsHold_Wall(int side, HoldType state) {
  if (side < 0 || side > 3) return;
  if (moveTile) return moveTile->SetIsHold_Wall(side, state);
  isHold_Wall[static_cast<size_t>(side)] = state;
}

// A side of None counts as not free, so a cell whose four sides are None gives true as well.
bool Tile::IsHoldAllWall() const { return std::ranges::count(isHold_Wall, HoldType::Empty) == 0; }

bool Tile::IsHoldOneWall() const { return std::ranges::count(isHold_Wall, HoldType::Hold) > 0; }

void Tile::SetAsFloor() {
  // A place that is taken stays so, while None becomes free again.
  for (HoldType* layer : {&SkyLayerHoldState, &isHold, &isHold_Grid})
    if (*layer != HoldType::Hold) *layer = HoldType::Empty;
  type = m_floor.type;
  IsBroken = m_floor.isBroken;
  SetObstacleWeight(m_floor.weight);
  if (TerrainManager::Exists()) TerrainManager::Instance().AddRoadSign(*this);
}

void Tile::SetAsRoad() {
  m_floor = {};
  SetAsFloor();
}

void Tile::SetAsBrokenRoad() {
  m_floor = {.isBroken = true};
  SetAsFloor();
}

void Tile::SetAsWater() {
  m_floor = {TileType::Water, false, WeightOfKind("Water_0")};
  SetAsFloor();
}

void Tile::SetAsDecorativeWall(const std::string& tileKey) {
  if (SkyLayerHoldState != HoldType::Hold) SkyLayerHoldState = HoldType::None;
  type = TileType::DecorativeWall;
  SetObstacleWeight(WeightOfKind(tileKey));
  if (TerrainManager::Exists()) TerrainManager::Instance().SwitchFloorSigns();
}

TileGrid::TileGrid(Int2 size) : Grid(size), m_tiles(std::make_shared<Grid<Tile>>(size)) {
  for (const Int2 cell : Cells()) (*this)[cell] = &(*m_tiles)[cell];
}

}  // namespace game
