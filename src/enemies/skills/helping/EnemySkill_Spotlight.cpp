/*
 * Aims at a place, not at a thief: the condition notes where a random other unit stands, and the
 * light and its marker stay there even if that unit walks off. The lamps converge during the dance
 * and flare when the second clip starts; from then on, units found in the square are strengthened.
 * A set keeps a unit from growing twice in one light, and a map limits its growth over the skill's
 * life.
 */
#include "enemies/BodyGrowth.h"
#include "enemies/skills/SkillTools.h"
#include "enemies/skills/helping/StageLights.h"
#include "enemies/spawning/EnemyGenerator.h"

namespace game {

struct EnemySkill_SpotlightConfig : EnemySkillConfigBase {
  float BodySizeChangeRate = 1.5f;  // added
  float HealthChangeRate = 1.5f;    // times its full health, added
  float SpeedChangeRate = 0.7f;     // a factor
  float MaxTimes = 2;               // for one thief
  float Range = 2;                  // the side of the lit square
  float PreDuration = 1;
  float Duration = 3;
  float ConvergeLightDuration = 0.5f;
  float ShadowIntensity = 1, BrightIntensity = 4;
  FIELDS_EXTENDING(EnemySkill_SpotlightConfig, EnemySkillConfigBase, BodySizeChangeRate, HealthChangeRate,
                   SpeedChangeRate, MaxTimes, Range, PreDuration, Duration, ConvergeLightDuration,
                   ShadowIntensity, BrightIntensity)
};

// Dances, and the level's lamps swing onto another thief. Whoever stands in their light grows big, tough and
// slow.
class EnemySkill_Spotlight : public Skill<EnemySkill_SpotlightConfig> {
  static constexpr int kLitSquare = 1044;

  void OnInit() override {
    // The dance lasts 1 + 0.5 seconds, so the lamps, which swing for 0.5 from the start, have
    // arrived before they flare.
    SetScript({SkillClip(Config().PreDuration + Config().ConvergeLightDuration, "Dance", -1),
               SkillClip(Config().Duration)
                   .EachStep([this](float) { strength(); })
                   .At(0, [this] { brightLight(); }),
               SkillClip(0.6f)});
    m_lights = FindComponent<StageLights>();
  }

  bool Condition() override {
    const auto& units = EnemyGenerator::Instance().EnemyList();
    // Ten draws at most: a list that holds none but itself must not keep the game in this loop.
    for (int tries = 0; tries < 10 && !units.empty(); ++tries) {
      const Ref<EnemyController>& unit = AnyOf(units);
      if (!unit || unit == human) continue;
      target = OnWalkingHeight(unit->GetTransform().Position());
      return true;
    }
    return false;
  }

  void OnStartWork() override {
    skill::Sound(AudioType::monster_skill_dance);
    if (m_lights) m_lights->Converge(target, Config().ShadowIntensity, Config().ConvergeLightDuration);
    m_rangeEffect = skill::Effect(kLitSquare, {.pos = target, .scale = Vec3::One() * (Config().Range / 2)});
    strengthEnemys.clear();
  }

  void OnEndWork(bool) override {
    m_rangeEffect.Stop();
    if (m_lights) m_lights->Rest();
  }

  void brightLight() {
    if (m_lights) m_lights->Flare(Config().BrightIntensity);
  }

  void strength() {
    for (EnemyController* unit : BoxCollection::Collect(target, Config().Range, Config().Range, 0.1f)) {
      // This runs at each step, so the insert lets a unit through once. It stands last in the
      // test, so that neither the dead nor the dancer is noted.
      if (unit == human || unit->CurrHP() <= 0 || !strengthEnemys.insert(unit->InstanceId()).second) continue;
      // The old count is compared: with 2, the first and second light find 0 and 1 and pass, the
      // third finds 2 and doesn't.
      if (strengthedEnemys[unit->InstanceId()]++ >= Config().MaxTimes) continue;
      // With 100 of 200 health it gets 300 more; two lights take a speed factor of 1 to 0.7 and
      // then 0.49.
      unit->SetCurrHP(unit->CurrHP() + Config().HealthChangeRate * unit->MaxHP());
      unit->SetBodySize(BodySizeGrownBy(*unit, Config().BodySizeChangeRate));
      unit->SetSpeedFactor(unit->SpeedFactor() * Config().SpeedChangeRate);
    }
  }

  Ref<StageLights> m_lights;
  Vec3 target;
  EffectHandle m_rangeEffect;
  std::set<int> strengthEnemys;           // who has been in this light
  std::map<int, float> strengthedEnemys;  // and in how many of its lights
};
REGISTER_SKILL(EnemySkill_Spotlight)

}  // namespace game
