// A sign on a wall that shows which of the neighbours carry traps, and goes out once a trap covers it.
#pragma once

#include <memory>

#include "levelmap/signs/TerrainSignFill.h"

namespace game {

class TerrainSign : public TerrainSignFill {
 public:
  // The mask is what the sign shows by itself; bit i of the visible mask stands for side i, whose trap covers
  // it.
  void Init(Transform* parentTransform, std::shared_ptr<Material> material, Vec3 rotationForward, Vec3 offset,
            int mask, int visableMask, Int2 cell, Vec3 rotationUp = {});
  void SetMask(int mask) { m_mask = mask; }
  void SetVisableMask(int mask) { m_visableMask = mask; }
  void SetMaterial(std::shared_ptr<Material> material) { m_material = std::move(material); }
  void SetGird(Int2 cell) { m_cell = cell; }
  // The moving wall that it sits on, or none.
  void SetMoveTile(const MoveTile* tile) { m_moveTile = tile; }

  void OnEnable() override { m_isCovered = false; }
  void OnFrame() override;

 private:
  bool IsCovered(int side) const;
  int MaskWithNeighbours() const;

  std::shared_ptr<Material> m_material;
  int m_mask = 0, m_visableMask = 0;
  Int2 m_cell;
  const MoveTile* m_moveTile = nullptr;
  bool m_isCovered = false;  // for good, until it is enabled again
};

}  // namespace game
