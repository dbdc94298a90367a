/*
 * Sets the _MASK of a sign's material in each frame, once the traps have their slots. The value
 * starts from the sign's own mask and gains the bits of those neighbours that carry a wall trap.
 * As soon as one of its visible sides is covered the value turns to 0 and stays so until OnEnable,
 * while TerrainSignFill goes on placing the sign.
 */
#include "levelmap/signs/TerrainSign.h"

#include "core/EventManager_.h"
#include "core/events/TerrainEvent.h"
#include "engine/picture/Material.h"
#include "levelmap/tiles/MoveTile.h"
#include "traps/TrapManager.h"

namespace game {

REGISTER_CLASS(TerrainSign)

namespace {

constexpr int kSides = 4;

bool HasWallTrap(Int2 cell, int side) {
  const TrapMapUnit* unit = TrapManager::Instance().GetTrapMapUnit(cell);
  return unit && unit->WallTrap[static_cast<size_t>(side)];
}

bool HasWallTrap(Int2 cell) {
  for (int side = 0; side < kSides; ++side)
    if (HasWallTrap(cell, side)) return true;
  return false;
}

}  // namespace

void TerrainSign::Init(Transform* parentTransform, std::shared_ptr<Material> material, Vec3 rotationForward,
                       Vec3 offset, int mask, int visableMask, Int2 cell, Vec3 rotationUp) {
  TerrainSignFill::Init(parentTransform, rotationForward, offset, rotationUp);
  m_material = std::move(material);
  m_mask = mask;
  m_visableMask = visableMask;
  m_cell = cell;
}

void TerrainSign::OnFrame() {
  if (!m_isCovered && HasTrapSlots()) {
    for (int side = 0; side < kSides; ++side)
      if (m_visableMask >> side & 1 && IsCovered(side)) m_isCovered = true;
    const int mask = m_isCovered ? 0 : MaskWithNeighbours();
    if (m_material) m_material->SetFloat("_MASK", static_cast<float>(mask));
  }
  TerrainSignFill::OnFrame();
}

bool TerrainSign::IsCovered(int side) const {
  return m_moveTile ? m_moveTile->IsHold_Wall(side) == HoldType::Hold : HasWallTrap(m_cell, side);
}

int TerrainSign::MaskWithNeighbours() const {
  int mask = m_mask;
  // Neighbours add only to a sign that shows something itself: 1 with a neighbour's 4 gives 5, but
  // 0 stays 0.
  if (mask <= 0) return mask;
  for (const auto& [tile, connection] : m_connections)
    if (HasWallTrap(connection.cell)) mask |= connection.mask;
  for (const auto& [wall, connection] : m_moveConnections) {
    // A moving wall's cell can change, so the map is asked for it anew, while the neighbours above
    // keep a stored one.
    if (!wall->tile) continue;
    const auto cell = EventManager_::Instance().DispatchUniqueEvent(
        TerrainEvent::Position2GridIndex{.pos = wall->tile->Position()});
    if (cell && HasWallTrap(cell->index)) mask |= connection.mask;
  }
  return mask;
}

}  // namespace game
