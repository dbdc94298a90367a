#include "enemies/skills/SkillTools.h"

namespace game {

struct EnemySkill_EatEnemyConfig : EnemySkillConfigBase {
  std::vector<int> EatEnemyID{1, 2};
  float RecoverAmount = 0.5f;
  float Range = 1;  // in cells
  FIELDS_EXTENDING(EnemySkill_EatEnemyConfig, EnemySkillConfigBase, EatEnemyID, RecoverAmount, Range)
};

// Has no script, and belongs to nobody. It would begin at half its health, beside a thief of some kinds.
class EnemySkill_EatEnemy : public Skill<EnemySkill_EatEnemyConfig> {
  void OnInit() override {}
  bool Condition() override {
    if (human->CurrHP() / human->MaxHP() > 0.5f) return false;
    const float cell = TerrainManager::Instance().Size, side = 2 * cell * Config().Range;
    return std::ranges::any_of(
        BoxCollection::Collect(Body().Position(), side, side, cell), [this](EnemyController* unit) {
          return unit != human && std::ranges::count(Config().EatEnemyID, unit->Info().ID) > 0;
        });
  }
};
REGISTER_SKILL(EnemySkill_EatEnemy)

}  // namespace game
