/*
 * Picks one Normal unit at random from the square when the skill is about to begin, and changes it
 * at the end of the clip, a second later, if it is still there.
 */
#include "enemies/skills/SkillTools.h"
#include "fx/effects/SharedEffects.h"

namespace game {

struct EnemySkill_MutationConfig : EnemySkillConfigBase {
  float HealthIncreaseRate = 1.5f;
  float BodyIncreaseRate = 1.5f;
  int Range = 2;  // the side of a square around it
  FIELDS_EXTENDING(EnemySkill_MutationConfig, EnemySkillConfigBase, HealthIncreaseRate, BodyIncreaseRate,
                   Range)
};

// Makes a common thief near it bigger and tougher.
class EnemySkill_Mutation : public Skill<EnemySkill_MutationConfig> {
  void OnInit() override {
    SetScript({SkillClip(1, "Skill").At(1, [this] { Mutation(); })});
  }

  bool Condition() override {
    const auto side = static_cast<float>(Config().Range);
    std::vector<EnemyController*> common;
    for (EnemyController* unit : BoxCollection::Collect(Body().Position(), side, side, 0.01f))
      if (unit->Info().Type == EnemyType::Normal) common.push_back(unit);
    if (!common.empty()) enemy = AnyOf(common);
    return !common.empty();
  }

  void Mutation() {
    if (!enemy) return;
    // Works on the health it has now, so 40 becomes 60. The size is set, not multiplied: a second
    // mutation leaves it at 1.5 but raises the health again.
    enemy->SetCurrHP(enemy->CurrHP() * Config().HealthIncreaseRate);
    enemy->SetBodySize(Config().BodyIncreaseRate);
    skill::Effect(SharedEffect::kSummoned, {.pos = enemy->GetTransform().Position()});
  }

  Ref<EnemyController> enemy;
};
REGISTER_SKILL(EnemySkill_Mutation)

}  // namespace game
