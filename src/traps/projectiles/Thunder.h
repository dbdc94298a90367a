// The bolt of a Grumpy Cloud. Where it meets the ground it explodes, and for a moment hurts all who are near.
#pragma once

#include "core/Game.h"
#include "engine/scene/SceneObject.h"

namespace game {

class TrapBase;

class Thunder : public Component {
 public:
  Ref<SceneObject> damageTrigger;  // the blast, 1 wide
  Ref<SceneObject> look;
  FIELDS(Thunder, damageTrigger, look)

  void Init(TrapBase& parent, Vec3 target, float speed, float damage, float range);
  // Ends its flight, and puts it away for the next one.
  void Clear();

  void OnFrame() override;
  void OnContactEnter(Collider& own, Collider& other) override;

 private:
  Routine explode();

  Ref<TrapBase> m_parent;  // may have been sold or upgraded since
  Vec3 m_targetPos;
  float m_damage = 0;
  float m_range = 0;
  bool m_isActive = false;
  bool m_isDamage = false;  // it has exploded
  bool m_hasArrived = false;
};

}  // namespace game
