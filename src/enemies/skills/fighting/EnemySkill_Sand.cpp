#include "enemies/skills/SkillTools.h"

namespace game {

struct EnemySkill_SandConfig : EnemySkillConfigBase {
  float SilenceTime = 2;
  int Range = 1;  // in cells
  FIELDS_EXTENDING(EnemySkill_SandConfig, EnemySkillConfigBase, SilenceTime, Range)
};

// Has no script, and belongs to nobody. It would begin near a ground trap.
class EnemySkill_Sand : public Skill<EnemySkill_SandConfig> {
  void OnInit() override {}
  bool Condition() override {
    const Int2 own = MapCellAt(Body().Position());
    return skill::GroundTrapOn(own) ||
           std::ranges::any_of(skill::CellsAround(own, -Config().Range, Config().Range),
                               &skill::GroundTrapOn);
  }
};
REGISTER_SKILL(EnemySkill_Sand)

}  // namespace game
