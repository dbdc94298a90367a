// A sign on a side of a cell. It goes with the moving wall that it belongs to.
#pragma once

#include <map>

#include "core/Game.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace game {

class MoveTile;
class Tile;

class TerrainSignFill : public Component {
 public:
  // What a neighbour adds to the sign's picture.
  struct Connection {
    int mask = 0;
    Int2 cell;
  };

  // All seen from the parent; none for cells that stand still. A zero up is the parent's up.
  void Init(Transform* parentTransform, Vec3 rotationForward, Vec3 offset, Vec3 rotationUp = {});
  // The first one of a neighbour counts.
  void SetConnection(const Tile& tile, Connection connection) { m_connections.emplace(&tile, connection); }
  void SetConnection(const MoveTile* tile, Connection connection) {
    if (tile) m_moveConnections.emplace(tile, connection);
  }

  void OnFrame() override;

 protected:
  // Signs wait until the level's traps have their places.
  static bool HasTrapSlots();

  std::map<const Tile*, Connection> m_connections;
  std::map<const MoveTile*, Connection> m_moveConnections;

 private:
  Ref<Transform> m_parent;
  Vec3 m_forward, m_up, m_offset;
};

}  // namespace game
