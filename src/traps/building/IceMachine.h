// Ice-cream Machine: it stands in water, and whenever the cell before it is free it grows a block of ice and
// sets it down there. Who stands in the way is squashed.
#pragma once

#include "core/Subscriptions.h"
#include "fx/sound/LastingSound.h"
#include "fx/tweens/Tween.h"
#include "traps/TrapBase.h"

namespace game {

class MachineIceWall;

// Its DelayTime is how long a block grows.
struct TrapInfo_IceMachine : TrapinfoConfigBase {
  float IceWallLifeTime = 100000;
  int IceWallHealth = 200;
  FIELDS_EXTENDING(TrapInfo_IceMachine, TrapinfoConfigBase, IceWallLifeTime, IceWallHealth)
};

class IceMachine : public TrapBase {
 public:
  Ref<Transform> m_iceWallBornRoot, m_iceWallRoot;  // where a block begins, and where it is carried
  Ref<Transform> m_effectRoot;
  FIELDS_EXTENDING(IceMachine, TrapBase, m_iceWallRoot, m_effectRoot, m_iceWallBornRoot)

  bool HasIceNoHurtPower = false;  // its blocks get shields

  IceMachine() { m_autoAttack = true; }

  void UseNoHurtPower() override { HasIceNoHurtPower = true; }
  void ForwardStateEnter() override;
  void BackStateEnter() override;
  void OnCreate() override;
  void OnDestroy() override;

 private:
  void Place_() override;
  void OnMoveStart() override;
  void OnMoveEnd(bool isCancel) override;
  bool TriggerCondition() override;
  bool AttackDelay() override;
  void ExecuteObjectsInDamage() override;

  // Its own cell is a wall while it stands there.
  void ModifyTileInfo(bool isPlace);
  Vec3 Front() const { return GetTransform().Position() + GetTransform().Forward(); }
  void StartCreateWall();
  void ReleaseWall();
  void SetGrowthPaused(bool isPaused);
  void Squash(SceneObject& target);

  Subscriptions m_thaw{this};
  std::optional<Int2> m_walledCell;
  Ref<MachineIceWall> m_curWall;  // that grows, or else the last one
  EffectHandle m_effect;
  std::array<Tween, 2> m_bornTweens;
  LastingSound m_sfx;
  Vec3 m_moveBackupPlace, m_moveBackupDir;
  bool m_isCreating = false;
};

}  // namespace game
