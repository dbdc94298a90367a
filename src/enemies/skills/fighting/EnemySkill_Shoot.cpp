#include "enemies/skills/SkillTools.h"

namespace game {

struct EnemySkill_ShootConfig : EnemySkillConfigBase {
  int ShootRange = 2;
  float ShootDistance = 8;
  FIELDS_EXTENDING(EnemySkill_ShootConfig, EnemySkillConfigBase, ShootRange, ShootDistance)
};

// Has no script, and belongs to nobody: a release only frees the unit from what holds it.
class EnemySkill_Shoot : public Skill<EnemySkill_ShootConfig> {
  void OnInit() override {}
  bool Condition() override { return true; }
  void OnEndWork(bool) override { human->Unlocked(); }
};
REGISTER_SKILL(EnemySkill_Shoot)

}  // namespace game
