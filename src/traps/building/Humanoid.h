// Tin Knight and Tin Archer: the trap sends out a soldier and keeps his place; what the player taps goes with
// him. One who is placed on a wall of ice breaks out of it, and is the stronger for it.
#pragma once

#include "traps/TrapBase.h"

namespace game {

class AHumanoidTrapController;

struct TrapInfo_Sworder : ATrapInfo_EnemyTrap {};

struct TrapInfo_Archer : ATrapInfo_EnemyTrap {
  float ArrowSpeed = 3;
  float DamageRange = 0.25f;
  float DecelerateRate = 0;
  FIELDS_EXTENDING(TrapInfo_Archer, ATrapInfo_EnemyTrap, ArrowSpeed, DamageRange, DecelerateRate)
};

class Humanoid : public TrapBase {
 public:
  Ref<SceneObject> home;  // shows that the cell from which he set out is his
  FIELDS_EXTENDING(Humanoid, TrapBase, home)

  // None until he has come.
  AHumanoidTrapController* Unit() const;

  Transform& Shown() override;
  TrapPlaceInfo PlaceInfo() const override;
  void TakePlace(const TrapPlaceInfo& info) override;
  void UseNoHurtPower() override { m_HasNoHurtPower = true; }
  void OnFrame() override;
  void OnDestroy() override;

 private:
  void OnSetTilesInfo(bool isPlace, const std::vector<Int2>& holdTiles) override;
  void inherit(TrapBase& oldTrap) override;
  void Place_() override;

  void BreakIce(Int2 cell);
  void Follow(AHumanoidTrapController& unit, float healthScale);

  Ref<AHumanoidTrapController> m_enemy;
  bool m_isIceWallCreate = false;
  std::optional<Vec3> m_relieved;  // where the soldier of its lower level stood
  bool m_HasNoHurtPower = false;
};

}  // namespace game
