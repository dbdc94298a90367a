#pragma once

#include "core/Game.h"
#include "engine/base/Delegate.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace game {

class EnemyController;
class IceWall;

// A block of ice that falls on a road and stays there as a wall, until its time is over or it is broken. It
// holds frozen whoever and whatever it has landed on.
class FallIceWall : public Component {
 public:
  Delegate<void(int)> FreezeCallback;  // how many it has landed on, if any

  void Init(Int2 target, float lifeTime, float iceWallHealth, float fallSpeed, float height);

  void OnCreate() override;
  void OnFixedStep() override;

 private:
  void OnFallCompleted();
  void CrushTraps();
  void Break();

  Int2 m_target;
  float m_lifeTime = 0;
  bool m_isEnable = false;
  Ref<IceWall> m_iceWall;
  Ref<Collider> m_wallCollider;
  std::vector<Ref<EnemyController>> m_frozenEnemies;
  bool m_hasFrozenTrap = false;
};

}  // namespace game
