// The signs that show where a kind of trap can go, while the player holds one.
#pragma once

#include <map>
#include <unordered_set>
#include <vector>

#include "core/GameTypes.h"
#include "core/Operation.h"
#include "core/events/TerrainEvent.h"
#include "levelmap/Tile.h"

namespace game {

class TerrainManager;

class TerrainSigns {
 public:
  explicit TerrainSigns(TerrainManager& map) : m_map(map) {}
  // Makes them all, hidden. It also opens the walls' sides that face open cells to traps.
  void GenTerrainSign();
  void Clear();

  // They pop up one after the other.
  void ShowSign(const TerrainEvent::ShowTrapPlaceableSign& trap);
  void HideSign();

  // For a cell that has become road, or water again.
  void AddRoadSign(const Tile& tile);
  // Those on the ground, as long as they are shown: a thief may break a trap while another is in hand.
  void SwitchFloorSigns();
  void SetWallSigns(const Tile& tile, bool isShown);
  void SetMovingWallSigns(int id, bool isShown);

  bool isInvalid = false;  // none are shown

 private:
  using Signs = std::vector<Ref<SceneObject>>;
  enum Group { kGround, kReplace, kSky, kWater, kGroupCount };

  SceneObject& AddSign(Group group, Vec3 position, Vec3 facing = Vec3::Up());
  void AddGroundSign(const Tile& tile);
  void AddWallSigns(Int2 cell);
  void AddMovingWallSigns(const Tile& tile);
  void PopIn(std::vector<Ref<Transform>> signs);
  std::unordered_set<const SceneObject*> CheckSignShow(bool isWall, bool isReplace);

  TerrainManager& m_map;
  std::shared_ptr<ObjectTemplate> m_template;
  std::array<Ref<Transform>, kGroupCount> m_roots;
  std::unordered_set<const Tile*> m_tilesWithSign;  // on the ground
  std::map<const Tile*, Signs> m_wallSigns;
  std::map<int, Signs> m_movingWallSigns;      // by the walls' ids
  TerrainEvent::ShowTrapPlaceableSign m_trap;  // that they were shown for last
  IChainOperation m_popIn;
};

}  // namespace game
