// An area of a trap, on one of its children: it tells the trap of the targets that are in its collider.
#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace game {

class TrapBase;

class TriggerBase : public Component {
 public:
  bool isDamageTrigger = false;  // the trap hits who is in it; otherwise they set it off
  FIELDS(TriggerBase, isDamageTrigger)

  bool Active = true;  // otherwise it overlooks who enters

  // What a box below the transform has to measure to have that size in the world.
  static Vec3 LocalSize(const Transform& place, Vec3 size);

  void OnCreate() override;
  void OnFixedStep() override;
  void OnDisable() override;
  void OnContactEnter(Collider& own, Collider& other) override;
  void OnContactExit(Collider& own, Collider& other) override;

 protected:
  Ref<TrapBase> m_trapBase;

 private:
  void Report(SceneObject& other, bool isEnter);
  void ReportExit(SceneObject* other);

  std::vector<Ref<Collider>> m_colliders;  // that are in it
};

// Its colliders stay as its template has them.
class StaticColliderTrigger : public TriggerBase {};

}  // namespace game
