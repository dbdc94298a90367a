/*
 * Puts a ring of enemies around the unit when its super jump ends. The script is a clip of no
 * length, so summon does its work at once. The units load asynchronously, and each gets its flight
 * from the callback passed to Generate, which calls Spray when the unit is there.
 */
#include "core/EventIds.h"
#include "enemies/skills/SkillTools.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "enemies/spawning/EnemyShow.h"
#include "fx/effects/SharedEffects.h"
#include "fx/tweens/TransformTweenExtension.h"

namespace game {

struct EnemySkill_SpraySummonConfig : PassiveSkillConfigBase {
  int SummonCount = 4;
  game::SummonEnemySetting SummonEnemySetting;
  float SprayDistance = 1.5f;
  game::BezierMoveSetting BezierMoveSetting;
  FIELDS_EXTENDING(EnemySkill_SpraySummonConfig, PassiveSkillConfigBase, SummonCount, SummonEnemySetting,
                   SprayDistance, BezierMoveSetting)
};

// Where its leap ends, a ring of little ones splashes out.
class EnemySkill_SpraySummon : public Skill<EnemySkill_SpraySummonConfig> {
  void OnInit() override {
    PassiveSkillBase::OnInit();
    SetScript({SkillClip(0).At(1, [this] { summon(); })});
    setCondition(EnemySkillEvent::EndSuperJump);
  }

  void summon() {
    const auto& config = Config();
    const Vec3 from = OnWalkingHeight(Body().Position());
    skill::Effect(SharedEffect::kJumpLanding, {.pos = from, .scale = Vec3::One() * 2});
    for (int i = 0; i < config.SummonCount && condition; ++i) {
      // Spreads the directions evenly, beginning behind its back: a SummonCount of 4 gives turns
      // of 0, 90, 180 and 270 degrees.
      const Vec3 direction =
          Quat::Euler(0, 360.0f * static_cast<float>(i) / static_cast<float>(config.SummonCount), 0) *
          -Body().Forward();
      // Captures copies and not this, because the unit may arrive after summon has returned.
      const auto spray = [direction, flight = config.BezierMoveSetting,
                          to = from + direction * config.SprayDistance](EnemyController& unit) {
        Spray(unit, flight, direction, to);
      };
      EnemyGenerator::Instance().Generate(config.SummonEnemySetting.EnemyID, from, human->goalPos, spray,
                                          EnemyShow::kNone);
      // Ends the loop as soon as MaxCount is reached: with a MaxCount of 6 and four already out,
      // the next ring has two.
      condition = ++m_summonCount < config.SummonEnemySetting.MaxCount;
    }
  }

  static void Spray(EnemyController& unit, const BezierMoveSetting& flight, Vec3 direction, Vec3 target) {
    Transform& body = unit.GetTransform();
    // Must be read before the scale is set to zero, as it is what the unit grows back to. Growing
    // takes 60% of the flight, so it is full-sized before it lands.
    const Vec3 scale = body.LocalScale();
    body.SetLocalScale({});
    DoScale(body, scale, flight.Duration * 0.6f);
    skill::FlyOut(unit, flight, target, true, [direction](EnemyController& landed) {
      landed.GetTransform().SetForward(direction);
      skill::Effect(SharedEffect::kJumpLanding,
                    {.pos = landed.GetTransform().Position(), .scale = Vec3::One() * 1.5f});
    });
  }

  int m_summonCount = 0;
};
REGISTER_SKILL(EnemySkill_SpraySummon)

}  // namespace game
