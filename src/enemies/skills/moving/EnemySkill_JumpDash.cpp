/*
 * Registers a skill with its configuration fields and a condition that holds whenever it is asked.
 * Its OnInit is empty, so it sets up no clips.
 */
#include "enemies/skills/EnemySkillBase.h"

namespace game {

struct EnemySkill_JumpDashConfig : EnemySkillConfigBase {
  int Range = 3, Height = 2;
  float Duration = 1, SkyStopTime = 0.3f, FallTime = 0.3f, GroundStopTime = 1, BackTime = 0.8f;
  FIELDS_EXTENDING(EnemySkill_JumpDashConfig, EnemySkillConfigBase, Range, Height, Duration, SkyStopTime,
                   FallTime, GroundStopTime, BackTime)
};

// Has no script, and belongs to nobody.
class EnemySkill_JumpDash : public Skill<EnemySkill_JumpDashConfig> {
  void OnInit() override {}
  bool Condition() override { return true; }
};
REGISTER_SKILL(EnemySkill_JumpDash)

}  // namespace game
