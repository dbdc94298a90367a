// Cushion Wall: a wall on the road, which carries wall traps like any other. Thieves can break it; the traps
// on it are moved and sold with it.
#pragma once

#include "traps/TrapBase.h"

namespace game {

class WallPieces;

struct TrapInfo_Temporary : TrapinfoConfigBase {};

class TemporaryTrapWall : public TrapBase {
 public:
  int totalStepCount = 5;  // in which it falls apart
  Ref<SceneObject> model;  // sinks for a trap that takes its place
  Ref<WallPieces> pieces;
  Ref<SceneObject> terrainRoot;  // what makes it a wall for the map
  FIELDS_EXTENDING(TemporaryTrapWall, TrapBase, totalStepCount, model, pieces, terrainRoot)

  void ShowAttackArea(bool) override {}
  bool CheckMove() override;
  void DestroyTrap(bool isSold) override;
  void OnCreate() override;

 private:
  void OnSetTilesInfo(bool isPlace, const std::vector<Int2>& holdTiles) override;
  void OnUpgrade(TrapBase& newTrap) override;
  void OnMoveStart() override;
  void OnMoveEnd(bool isCancel) override;
  void onGetDamage(float damage) override;

  std::vector<Ref<TrapBase>> getHoldenTraps() const;

  std::vector<Int2> m_holdTiles;          // none while it is moved
  std::vector<Ref<TrapBase>> m_holdTrap;  // that are moved with it now
};

}  // namespace game
