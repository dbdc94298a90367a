/*
 * The wizard turns to a wall of ice, lifts it, and has it shatter at the top. If an enemy is
 * configured, a soul flies from there to where the wizard stood, and the enemy appears when it
 * arrives. Condition stores the cell, Release starts the lift, and OnIceRiseEnd breaks the wall
 * and sends the soul. The later steps work on copies and Refs, because wizard and wall can vanish
 * in between.
 */
#include "enemies/skills/SkillTools.h"
#include "enemies/skills/summoning/Soul.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "enemies/spawning/EnemyShow.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "traps/tiles/IceWall.h"

namespace game {

struct EnemySkill_IceWallSummonConfig : EnemySkillConfigBase {
  int Radius = 1;          // how many cells it looks along each axis
  int SummonEnemyID = -1;  // -1: nobody
  float SoulVelocity = 4;
  float Height = 3;
  float IceRiseDuration = 0.7f;
  FIELDS_EXTENDING(EnemySkill_IceWallSummonConfig, EnemySkillConfigBase, Radius, SummonEnemyID, SoulVelocity,
                   Height, IceRiseDuration)
};

// Lifts a wall of ice and shatters it. The soul that comes out flies to the wizard's place and becomes a
// thief.
class EnemySkill_IceWallSummon : public Skill<EnemySkill_IceWallSummonConfig> {
  static constexpr int kIceSoul = 1102, kSoulArrives = 1103;

  void OnInit() override {
    SetScript(
        {SkillClip(1).EachStep([this](float progress) { TurnDir(progress); }).At(1, [this] { Release(); })});
  }

  bool Condition() override {
    m_target = skill::ScanLines(*human, Config().Radius, [](Int2 cell) {
      // Whatever is not ice counts as clear, so nothing within Radius blocks the view.
      return skill::IsWallTagged(cell, "IceWall") ? skill::Sight::Wanted : skill::Sight::Clear;
    });
    return m_target.has_value();
  }

  void TurnDir(float progress) {
    skill::TurnTowards(Body(), LevelWay(Body().Position(), skill::PlaceOf(*m_target)), progress);
  }

  // What follows takes its course even when the wizard is gone by then.
  struct Summons {
    float velocity;
    Vec3 place;
    std::function<void()> arrive;  // empty: nobody comes
  };

  void Release() {
    auto* wall = skill::StandingOn<IceWall>(*m_target);
    // The wall may have been broken during the turn; then nobody is announced either.
    if (!wall) return;
    Summons summons{Config().SoulVelocity, Body().Position(), {}};
    if (Config().SummonEnemyID != -1)
      summons.arrive = [goal = human->InternalData().GoalPos,
                        come = EnemyGenerator::Instance().Announce(Config().SummonEnemyID, summons.place,
                                                                   EnemyShow::kBornProp)] { come(goal); };
    Transform& block = wall->GetTransform();
    DoTranslateY(block, block.Position().y + Config().Height, Config().IceRiseDuration, TweenMode::Parabola)
        .SetIsFixedUpdate(true)
        .OnCompleted([wall = Ref(wall), wizard = Ref(human), summons] {
          if (wall) OnIceRiseEnd(*wall, wizard, summons);
        });
  }

  static void OnIceRiseEnd(IceWall& wall, EnemyController* wizard, const Summons& summons) {
    // Read before the blow, which breaks the wall and may take its transform along.
    const Vec3 from = wall.GetTransform().Position();
    wall.GetDamage(std::numeric_limits<float>::max(), wizard);
    if (!summons.arrive) return;
    skill::Sound(AudioType::ghost_effect_wander1_mix);
    // The lambda takes its own copy of summons, as the reference belongs to the finished lift and
    // the soul is still on its way.
    Soul::Send(kIceSoul, from, summons.place, summons.velocity, [summons] {
      summons.arrive();
      skill::Effect(kSoulArrives, {.pos = summons.place});
      skill::Sound(AudioType::obion_effect_summon);
    });
  }

  std::optional<Int2> m_target;
};
REGISTER_SKILL(EnemySkill_IceWallSummon)

}  // namespace game
