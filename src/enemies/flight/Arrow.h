// An archer's arrow: it flies in an arc to a place, and hurts those of the other camp who are there.
#pragma once

#include "core/Game.h"
#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"

namespace game {

class BezierLinePhysicsDrive;
class ElementContainer;
class Ice;
class TrapBase;

class Arrow : public Component {
 public:
  // From where it is now. decelerateRate is how cold an arrow of ice is, 0 to 1. The trap may be none.
  void Init(Vec3 target, float speed, float damage, float damageRange, float decelerateRate, bool isEnemyCamp,
            TrapBase* parent);
  // Ends its flight.
  void Clear();

  Event<Arrow&> OnCompleted;  // forgets its listeners after each flight

  Ref<BezierSpline> Path;  // the shape of its flight
  FIELDS(Arrow, Path)

  void OnCreate() override;

 private:
  void Arrive();
  bool Spares(Component* victim) const;
  Ice* GetIce() const;

  Ref<BezierLinePhysicsDrive> m_bezierDrive;
  Ref<ElementContainer> m_ec;
  Ref<TrailRenderer> m_trail;
  Ref<TrapBase> m_parent;
  Vec3 m_target;
  float m_damage = 0, m_damageRange = 0;
  bool m_isEnemyCamp = false;
};

}  // namespace game
