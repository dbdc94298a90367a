#pragma once

#include "enemies/skills/SkillTools.h"
#include "fx/sound/LastingSound.h"

namespace game {

struct EnemySkill_BullDashConfig : EnemySkillConfigBase {
  Vec2 DashDistanceRange{3, 5};  // in cells
  float DashOffset = 0.5f;       // by how much it shoves others aside
  float DashSpeed = 2;
  float Damage = 30, DamageableDamage = 200, TrapDamage = 30;
  float ToughnessRate = 0.8f;
  int DashWallTimes = 5;  // how often it bounces off a wall and charges again
  float BackDistance = 1;
  FIELDS_EXTENDING(EnemySkill_BullDashConfig, EnemySkillConfigBase, DashDistanceRange, DashOffset, DashSpeed,
                   Damage, DamageableDamage, TrapDamage, ToughnessRate, DashWallTimes, BackDistance)
};

// Paws the ground and charges straight ahead, through thieves, traps and ice.
class EnemySkill_BullDash : public Skill<EnemySkill_BullDashConfig>, public SkillAttacker {
  void OnInit() override;
  bool Condition() override;
  void OnStartWork() override;
  void OnEndWork(bool isInterrupt) override;
  void OnTriggerStay(Collider& other) override;

  void startReady();
  void updateReady(float progress);
  void onStartDash();
  void dash();
  void onEndDash();
  void dashBack(float progress);
  void endDashBack();

  Vec3 m_dir;
  float m_distance = 0, m_movedDistance = 0, m_backedDistance = 0;
  int m_backTimes = 0;
  bool m_isDash = false;
  std::set<int> m_hurtList;  // what this charge has met
  EffectHandle m_dashEffect, m_outline;
  LastingSound m_sfx;
};

}  // namespace game
