// Speaks to the animator that all traps share (data/Traps/Trap.animator.yaml). isChild means its second
// layer, which moves a part on its own.
#pragma once

#include "core/Game.h"
#include "engine/animation/Animator.h"

namespace game {

class TrapAnimatorController : public Component {
 public:
  // The first one below the trap, unless a kind with several models has chosen another.
  Animator& animator();
  void ChangeAnimator(Animator& animator);

  void SetIsPlace(bool isPlace) { animator().SetBool("IsPlace", isPlace); }
  void Active(bool isActive) { animator().SetBool("Active", isActive); }
  void SetDelay() { animator().SetTrigger("IsDelay"); }
  void Attack(bool isChild = false) { animator().SetTrigger(isChild ? "Attack-Child" : "Attack"); }
  void SetDestroy() { animator().SetTrigger("Destroy"); }
  void HasPreview(bool isChild = false);
  void SetLoop(bool isChild, bool value) { animator().SetBool(isChild ? "IsLoop-Child" : "IsLoop", value); }
  // Cuts the attack short.
  void SetBack(bool isBack, bool isChild = false);
  // The way back then begins at its clip's end.
  void SetZeroBack(bool isZero) { animator().SetBool("InitBack", isZero); }
  void SetWaitFinish(bool isFinished) { animator().SetBool("FinishWait", isFinished); }
  void SetAttackDuration(float seconds) { animator().SetFloat("AttackDuration", seconds); }
  void SetDelayDuration(float seconds);

  void SetSpeed(float speed, bool isChild = false);
  float GetSpeed(bool isChild = false) { return animator().GetFloat(isChild ? "Speed-Child" : "Speed"); }
  // Relative to the speed above.
  void SetWaitSpeed(float speed) { animator().SetFloat("WaitSpeed", m_baseSpeed * speed); }
  // Below 0 the clip plays from its end.
  void SetBackSpeed(float speed, bool isChild = false);

  // The pose for menus, and one attack from there.
  void Overview() { animator().Play("Overview", 0); }
  void OverviewAttack() { animator().Play("PreForward", 0); }

  // It stands still until each Stop has had its Continue.
  void Stop();
  void Continue();
  bool IsPause() const { return m_pauseLockCount > 0; }

  // The way back has the clip of the strike, or of the wind-up.
  bool IsSameForwardAndBack();
  float GetCurrentProgress() { return animator().CurrentState().normalizedTime; }
  AnimatorStateInfo GetCurrentAnimatorStateInfo(int layer = 0) { return animator().CurrentState(layer); }

 private:
  Ref<Animator> m_animator;
  float m_baseSpeed = 1;
  int m_pauseLockCount = 0;
};

}  // namespace game
