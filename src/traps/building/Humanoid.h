// Tin Knight and Tin Archer: the trap sends out a soldier, and from then on goes wherever he goes. One who is
// placed on a wall of ice breaks out of it, and is the stronger for it.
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
  // None until he has come.
  AHumanoidTrapController* Unit() const;

  void UseNoHurtPower() override { m_HasNoHurtPower = true; }
  void DestroyTrap(bool isSold) override;
  void OnDestroy() override;

 private:
  void inherit(TrapBase& oldTrap) override;
  void Place_() override;
  void OnSetTilesInfo(bool isPlace, const std::vector<Int2>& holdTiles) override;

  void ClearCell(Int2 cell);
  void Follow(AHumanoidTrapController& unit, float healthScale);

  Ref<AHumanoidTrapController> m_enemy;
  Vec3 m_home;  // where it holds its cell
  bool m_isIceWallCreate = false;
  bool m_isUpgraded = false;
  bool m_HasNoHurtPower = false;
};

}  // namespace game
