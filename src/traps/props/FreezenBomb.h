// Snow Globe: it freezes all around it, however tough they are, and is used up.
#pragma once

#include "fx/sound/LastingSound.h"
#include "traps/TrapBase.h"

namespace game {

struct TrapInfo_FreezenBomb : TrapinfoConfigBase {
  float FrozenDuration = 2;
  FIELDS_EXTENDING(TrapInfo_FreezenBomb, TrapinfoConfigBase, FrozenDuration)
};

class FreezenBomb : public TrapBase {
 public:
  Ref<Transform> effectRoot;
  FIELDS_EXTENDING(FreezenBomb, TrapBase, effectRoot)

  FreezenBomb() {
    m_autoAttack = true;
    OperationMask = TrapOperation::MoveRotate;  // it is the same from all sides
  }

  bool CheckMove() override { return TrapBase::CheckMove() && !m_isAttack; }
  void ShowAttackArea(bool enable) override;
  void PreForwardStateEnter() override;
  void ForwardStateEnter() override;
  void BackStateEnter() override;
  void BackStateExit() override;
  void DestroyStateExit() override { DestroyTrap(false); }
  void OnDestroy() override;

 private:
  void ExecuteObjectsInDamage() override;
  void StopSnowing();

  EffectHandle m_effect;
  LastingSound m_sfx;
};

}  // namespace game
