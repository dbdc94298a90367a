// Makes a unit a cannonball: it shrinks, spins and flies straight ahead, hurts and shoves the units in its
// way, and stops at walls. Wind turns it.
#pragma once

#include <vector>

#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"
#include "fx/effects/EffectHandle.h"
#include "fx/tweens/Tween.h"
#include "traps/Attenuation.h"

namespace game {

class EnemyController;
class MaterialContainer;
class TrapBase;
class Wind;
enum class TriggerState;

class EnemyBullet : public Component {
 public:
  static constexpr int ORIGIN_EFFECT_ID = 1010;

  // action is called when the flight ends. The trap may be none.
  void Init(TrapBase* trap, Vec3 dir, float offset, float damage, float distance, float velocity,
            Delegate<void()> action);
  void ChangeDirection(Vec3 direction);
  void Finish();
  void Stop() { Finish(); }

  bool IsEnable() const { return m_isInit && !m_isFinish; }  // it flies
  Vec3 CurrentVelocity() const { return m_velocity; }

  bool IsGetSelfDamage = true;           // at the end, the unit takes the damage too
  int TrailEffectID = ORIGIN_EFFECT_ID;  // of the next flight

  void OnCreate() override;
  void OnFixedStep() override;
  void OnContactStay(Collider& own, Collider& other) override;
  void OnDestroy() override;

 private:
  void Shrink();
  void StopAtWall();
  void Hurt(SceneObject& other);
  void ListenToWind(bool isListening);
  void OnWind(TriggerState state, Wind& wind);
  void Reverse();
  void StartTurn(Vec3 direction);
  void Turn();

  Ref<EnemyController> m_controller;
  Ref<MaterialContainer> m_materialContainer;
  Ref<TrapBase> m_trap;
  Delegate<void()> m_action;
  bool m_isInit = false, m_isFinish = false;

  Vec3 m_dir, m_velocity;
  float m_originIntensity = 0;
  float m_duration = 0, m_timer = 0;

  float m_offset = 0, m_damage = 0;
  float m_dmgRate = 1;  // falls with each hit
  Attenuation m_attenuation;
  std::vector<int> HurtList;  // of all its flights

  bool m_isRotating = false;
  Vec3 m_startDir, m_targetDir;
  float m_turnDirTimer = 0;
  float m_reverseTimeStamp = 0;
  int m_reverseTime = 0;

  Tween m_scaleTween;
  EffectHandle m_effect;
};

}  // namespace game
