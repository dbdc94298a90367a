/*
 * Throws a ring of fish from the top of the caster, as often as its lifetime limit allows. The
 * second clip calls summon, which orders each fish from the generator with a callback. When the
 * fish has loaded, that callback hands it to Toss, which sends it flying and sets it right on
 * landing.
 */
#include "enemies/skills/SkillTools.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "enemies/spawning/EnemyShow.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "savedata/AchievementTypes.h"

namespace game {

struct EnemySkill_TorpedoConfig : EnemySkillConfigBase {
  Int2 CountRange{4, 5};    // both included
  int MaxSummonCount = 20;  // in its whole life
  float ThrowDistance = 1;
  BezierMoveSetting MoveSetting;
  FIELDS_EXTENDING(EnemySkill_TorpedoConfig, EnemySkillConfigBase, CountRange, MaxSummonCount, ThrowDistance,
                   MoveSetting)
};

// Throws flying fish all around it, who walk on from where they land.
class EnemySkill_Torpedo : public Skill<EnemySkill_TorpedoConfig> {
  static constexpr int kFish = 51, kCaptain = 41;

  void OnInit() override {
    SetScript(
        {SkillClip(1, "Idle"),
         SkillClip(1, "Skill01").At(0, [] { skill::Sound(AudioType::queen_effect_summon); }).At(0.6f, [this] {
           summon();
         })});
  }

  // Also tested before each fish in summon, so the limit holds within a throw: with 18 out and a
  // roll of 5, two more are thrown.
  bool Condition() override { return m_summonCount < Config().MaxSummonCount; }

  // Unlocks the achievement when a unit of the kCaptain ID dies before it has thrown a single
  // fish.
  void End() override {
    if (m_summonCount == 0 && human->Info().ID == kCaptain && human->IsDead())
      skill::Unlock(AchievementType::NO_FISH);
  }

  void summon() {
    const Vec3 from = OnWalkingHeight(human->Top());
    const int count = Random::Range(Config().CountRange.x, Config().CountRange.y + 1);
    for (int i = 0; i < count && Condition(); ++i, ++m_summonCount) {
      // Divides the circle by the number rolled, so 5 fish are 72 degrees apart, the first one
      // behind the caster.
      const Vec3 direction =
          Quat::Euler(0, 360.0f * static_cast<float>(i) / static_cast<float>(count), 0) * -Body().Forward();
      const auto toss = [direction, flight = Config().MoveSetting,
                         to = from + direction * Config().ThrowDistance](EnemyController& fish) {
        Toss(fish, flight, direction, to);
      };
      EnemyGenerator::Instance().Generate(kFish, from, human->goalPos, toss, EnemyShow::kNone);
    }
  }

  // Halves the fish and lets it tumble during the flight. The tumbling repeats without end, so the
  // landing callback has to stop it before it restores size and direction.
  static void Toss(EnemyController& fish, const BezierMoveSetting& flight, Vec3 direction, Vec3 target) {
    Transform& body = fish.GetTransform();
    const Vec3 scale = body.LocalScale();
    body.SetLocalScale(scale / 2);
    body.SetForward(direction);
    const Tween tumble = DoLocalRotation(body, 360, Vec3::Right(), 0.3f).SetLoopTimes(-1);
    skill::FlyOut(fish, flight, target, false, [tumble, scale, direction](EnemyController& landed) {
      // What the lambda captured is const in its body, so the stop is called on a copy.
      Tween(tumble).StopImmediately();
      landed.GetTransform().SetLocalScale(scale);
      landed.GetTransform().SetForward(direction);
    });
  }

  int m_summonCount = 0;
};
REGISTER_SKILL(EnemySkill_Torpedo)

}  // namespace game
