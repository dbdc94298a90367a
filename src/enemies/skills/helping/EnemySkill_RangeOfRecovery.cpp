/*
 * Can begin whenever it is asked, and at the end of its one-second clip adds health to the units
 * in the circle that are hurt but alive. The wave and the sound come even if nobody needed
 * healing.
 */
#include "enemies/skills/SkillTools.h"
#include "fx/effects/SharedEffects.h"

namespace game {

struct EnemySkill_RangeOfRecoveryConfig : EnemySkillConfigBase {
  float RangeRadius = 1.5f;
  float RecoveryAmount = 200;
  FIELDS_EXTENDING(EnemySkill_RangeOfRecoveryConfig, EnemySkillConfigBase, RangeRadius, RecoveryAmount)
};

// Heals everybody near, itself too.
class EnemySkill_RangeOfRecovery : public Skill<EnemySkill_RangeOfRecoveryConfig> {
  static constexpr int kWave = 1100;

  void OnInit() override {
    SetScript({SkillClip(1).At(1, [this] { Recovery(); })});
  }
  bool Condition() override { return true; }

  void Recovery() {
    for (EnemyController* unit : CircleCollection::Collect(Body().Position(), Config().RangeRadius)) {
      // Health at zero is not raised again, and those at full health get no effect.
      if (unit->CurrHP() <= 0 || unit->CurrHP() >= unit->MaxHP()) continue;
      // Capped: 400 of 500 plus 200 stops at 500.
      unit->SetCurrHP(std::min(unit->MaxHP(), unit->CurrHP() + Config().RecoveryAmount));
      Transform& body = unit->GetTransform();
      skill::Effect(SharedEffect::kHealed,
                    {.pos = body.Position(), .scale = Vec3::One() * 0.5f, .parent = &body});
    }
    skill::Effect(kWave, {.pos = Body().Position(), .parent = &Body()});
    skill::Sound(AudioType::obion_effect_health);
  }
};
REGISTER_SKILL(EnemySkill_RangeOfRecovery)

}  // namespace game
