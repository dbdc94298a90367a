// A falling star, which hurts all around the place where it lands.
#pragma once

#include "core/roles/IAttacker.h"
#include "engine/scene/BezierSpline.h"
#include "engine/scene/SceneObject.h"

namespace game {

class Aerolite : public Component, public IAttacker {
 public:
  float radius = 3, speed = 10;
  Vec3 posOffset;  // where it appears, from its target
  Ref<BezierSpline> movePath;
  FIELDS(Aerolite, radius, speed, posOffset, movePath)

  static void Summon(Vec3 target, float damage);

  AttackObjectType attackObject() const override { return AttackObjectType::Magic; }
  void OnCreate() override;

 private:
  void Start(Vec3 target, float damage);
  void Fall();

  Vec3 m_targetPos;
  float m_damage = 0;
};

}  // namespace game
