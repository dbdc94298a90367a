#include "enemies/skills/SkillTools.h"
#include "enemies/skills/items/BuffCoin.h"
#include "fx/effects/SharedEffects.h"

namespace game {

struct EnemySkill_AngryPunchConfig : EnemySkillConfigBase {
  int QuakeRange = 5;        // the side of the square that shakes
  int KillRange = 4;         // who is within so many cells is eaten
  float RecoverRate = 0.5f;  // the share of their health that it gains
  float MaxRecover = 5000;
  float QuakeHeight = 1;
  FIELDS_EXTENDING(EnemySkill_AngryPunchConfig, EnemySkillConfigBase, QuakeRange, KillRange, RecoverRate,
                   MaxRecover, QuakeHeight)
};

// Punches the ground. Thieves near it turn into coins and give it their strength; those farther off are
// tossed up.
class EnemySkill_AngryPunch : public Skill<EnemySkill_AngryPunchConfig>, public SkillAttacker {
  void OnInit() override {
    SetScript(
        {SkillClip(1, "Attack").At(0, [] { skill::Sound(AudioType::monster_state_shout); }).At(0.7f, [this] {
          Punch();
        })});
  }
  bool Condition() override { return true; }

  void Punch() {
    const Vec3 middle = Body().Position();
    skill::Effect(SharedEffect::kGroundPunch, {.pos = middle});
    skill::Sound(AudioType::monster_effect_floor);
    const auto side = static_cast<float>(Config().QuakeRange);
    for (EnemyController* unit : BoxCollection::Collect(middle, side, side, 0.1f)) {
      if (unit == human) continue;
      const Vec3 way = unit->GetTransform().Position() - middle;
      if (std::max(std::abs(way.x), std::abs(way.z)) > static_cast<float>(Config().KillRange))
        unit->Shifted(Vec3::Up(), Config().QuakeHeight, false, this);
      else
        Eat(*unit);
    }
  }

  void Eat(EnemyController& unit) {
    human->SetCurrHP(std::min(Config().MaxRecover, human->CurrHP() + unit.CurrHP() * Config().RecoverRate));
    skill::Effect(SharedEffect::kHealed, {.pos = Body().Position(), .parent = &Body()});
    const Vec3 place = unit.GetTransform().Position();
    unit.Kill(false);
    if (auto* coin = skill::Drop<BuffCoin>("BuffCoin", place)) coin->Throw(place, place);
  }
};
REGISTER_SKILL(EnemySkill_AngryPunch)

}  // namespace game
