// The shell of a Block Tower. It flies in an arc, and hurts and lifts all around the place where it lands.
#pragma once

#include <string>

#include "core/Game.h"
#include "engine/scene/SceneObject.h"

namespace game {

class TrapBase;

class FortBullet : public Component {
 public:
  Ref<BezierSpline> movePath;  // the shape of its flight
  FIELDS(FortBullet, movePath)

  std::string PoolKey;  // the trap manager's pool that it came from

  void Init(Vec3 target, float speed, float damage, float damageRadius, TrapBase& parent, bool isInOverView);

  void OnCreate() override;

 private:
  void OnRearchTarget();
  void Explode();

  Ref<TrapBase> m_parent;  // may have been sold or upgraded since
  float m_damage = 0;
  float m_damageRadius = 0;
  bool m_isInOverView = false;
};

}  // namespace game
