#pragma once

#include "enemies/skills/EnemySkillBase.h"
#include "engine/scene/Transform.h"
#include "fx/tweens/Tween.h"

namespace game {

class ProjectileBase;

struct EnemySkill_SwallowBulletConfig : EnemySkillConfigBase {
  float RectRadius = 0.2f;  // half the width of the box before it in which it catches
  float Distance = 1;       // and its length
  float IncreaseSize = 0.2f;
  float MaxIncreaseSize = 0.4f;  // in its whole life
  FIELDS_EXTENDING(EnemySkill_SwallowBulletConfig, EnemySkillConfigBase, RectRadius, Distance, IncreaseSize,
                   MaxIncreaseSize)
};

// Catches what traps shoot at it from the front, swallows it and grows a little.
class EnemySkill_SwallowBullet : public Skill<EnemySkill_SwallowBulletConfig> {
  void OnInit() override;
  bool Condition() override;
  void OnEndWork(bool isInterrupt) override;

  void swallow();
  void Grow();
  void SuckIn();

  Ref<ProjectileBase> m_bullet;
  Ref<Transform> m_mouseRoot;
  Tween m_tween1, m_tween2;  // the bullet shrinks, and flies to the mouth
  Tween m_bodySizeTween;
  float m_originBodySize = 1;
  float m_increasedSize = 0;
};

}  // namespace game
