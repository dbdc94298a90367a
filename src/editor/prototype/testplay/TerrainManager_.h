// The map of a test: built from the record, and walled in. Enemies ask the game's own TerrainManager about
// the ground, so that gets the cells too.
#pragma once

#include <array>
#include <optional>

#include "core/TMonoSingleton.h"
#include "editor/prototype/model/Terrain.h"
#include "levelmap/paths/Graph.h"

namespace game::prototype {

class TerrainManager_ : public TMonoSingleton<TerrainManager_> {
 public:
  std::optional<prototype::Terrain> Terrain;
  std::array<Ref<SceneObject>, 4> Boundaries;  // front, back, right, left

  // A map that stands already is put back as the record has it.
  void Init(const MapData& mapData);
  void Destroy();
  Graph PathfindingGraph() const;

  void OnCreate() override;

 private:
  void SetBoundariesActive(bool isOn);
  void ShareCells() const;
};

}  // namespace game::prototype
