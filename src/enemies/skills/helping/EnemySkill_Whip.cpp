/*
 * Chooses the nearest fitting thief in a tube ahead, waits through a short clip, then puts a
 * WhipBuff on it at the 0.4 mark of the next. The target is carried from the condition to the blow
 * and dropped when the work ends.
 */
#include "enemies/buffs/BuffController.h"
#include "enemies/buffs/WhipBuff.h"
#include "enemies/skills/SkillTools.h"

namespace game {

struct EnemySkill_WhipConfig : EnemySkillConfigBase {
  float Distance = 1;
  float Damage = 0.1f;  // not dealt
  float SpeedUpRate = 1;
  FIELDS_EXTENDING(EnemySkill_WhipConfig, EnemySkillConfigBase, Distance, Damage, SpeedUpRate)
};

// Cracks a whip at the thief before it, who hurries from then on.
class EnemySkill_Whip : public Skill<EnemySkill_WhipConfig> {
  static constexpr int kCrack = 1089;

  void OnInit() override {
    SetScript({SkillClip(0.1f, "Idle"), SkillClip(0.7f, "Skill02")
                                            .At(0, [] { skill::Sound(AudioType::queen_hit_whipping); })
                                            .At(0.4f, [this] { whip(); })});
  }

  bool Condition() override {
    const Vec3 ahead = Body().Forward();
    float nearest = Physics::kEndless;
    for (EnemyController* unit :
         TubeCollection::Collect(human->Center() + ahead * 0.5f, 0.3f, Config().Distance, ahead)) {
      // One who already has the buff is passed over, so the next in line gets its turn and the
      // buff isn't put on twice.
      if (unit == human || unit->IsBoss() || !unit->IsEnemyCamp() ||
          unit->buffController().GetBuff<WhipBuff>())
        continue;
      // Squares sort the same way as lengths, so no root is needed.
      const float distance = (unit->GetTransform().Position() - Body().Position()).LengthSquared();
      if (distance > nearest) continue;
      nearest = distance;
      m_target = unit;
    }
    return m_target != nullptr;
  }

  // The condition answers by whether a target is set, and doesn't clear it first; an old one left
  // here would count as a find.
  void OnEndWork(bool) override { m_target = nullptr; }

  void whip() {
    if (!m_target) return;
    m_target->buffController().AddBuff(std::make_shared<WhipBuff>(Config().SpeedUpRate));
    skill::Effect(kCrack, {.pos = m_target->Center()});
  }

  Ref<EnemyController> m_target;
};
REGISTER_SKILL(EnemySkill_Whip)

}  // namespace game
