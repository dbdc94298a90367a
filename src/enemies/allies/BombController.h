// The wind-up bomber: it walks up to the nearest thief and goes off. With nobody to go for, it waits until
// its spring has run down.
#pragma once

#include "enemies/allies/AllyController.h"

namespace game {

class BombController : public AllyController {
 public:
  // trap: that has sent it out; its powers go with the blast.
  void SetTrapProperty(float hp, float damage, TrapBase* trap = nullptr);
  void Thrown(Vec3, Vec3, float, IAttacker*) override {}

  float m_triggerRange = 0.3f;  // from its target's body
  float m_explodeRange = 1;
  float m_explodeDamage = 1;
  float m_alertRange = 5;  // the square of how far it looks
  float m_lifecycle = 5;   // -1: it waits for ever
  FIELDS_EXTENDING(BombController, EnemyController, m_triggerRange, m_explodeRange, m_explodeDamage,
                   m_alertRange, m_lifecycle)

 private:
  void OnInitBlackboard() override;
  BT::NodePtr CreateBehaviorTree() override;
  BT::NodePtr CreatePathfindingWalkingTree() override;
};

}  // namespace game
