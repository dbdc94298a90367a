/*
 * Brings enemies out of a circle in front of the caster, one for each pass of a repeating stage.
 * Condition fixes the place, OnStartWork rolls the number and starts sound, circle and beams, and
 * the first stage is a dance. The second stage then calls summonEnemy, which chooses whether that
 * stage runs again or the skill ends. OnEndWork takes back what OnStartWork began.
 */
#include "config/EnemyTables.h"
#include "core/events/TerrainEvent.h"
#include "enemies/skills/SkillTools.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "enemies/spawning/EnemyShow.h"
#include "fx/effects/LineRendererEffect.h"
#include "fx/effects/ParticleEffect.h"
#include "fx/sound/LastingSound.h"

namespace game {

struct EnemySkill_GodSummonConfig : EnemySkillConfigBase {
  std::vector<int> EnemyID{1};
  Int2 CountRange{1, 3};    // both included
  int MaxSummonCount = 20;  // in its whole life
  float SummonDuration = 2;
  float PreWaitTime = 2;
  float SummonDistance = 0.7f;
  std::string LeftHandRootPath, RightHandRootPath;
  FIELDS_EXTENDING(EnemySkill_GodSummonConfig, EnemySkillConfigBase, EnemyID, CountRange, MaxSummonCount,
                   SummonDuration, PreWaitTime, SummonDistance, LeftHandRootPath, RightHandRootPath)
};

// Dances, and draws thieves out of a magic circle before it. The moving walls stand still meanwhile.
class EnemySkill_GodSummon : public Skill<EnemySkill_GodSummonConfig> {
  static constexpr int kCircle = 1038, kBeam = 1043;
  static constexpr int kSummoning = 2;

  void OnInit() override {
    AddStage(1, kSummoning, {SkillClip(Config().PreWaitTime, "Dance", -1)});
    AddStage(kSummoning, SkillStage::kEnd,
             {SkillClip(Config().SummonDuration, "SummonEnemy")
                  .At(1, [this] { summonEnemy(); })
                  .EachStep([this](float progress) { updateEffect(progress); })});
    m_hands = {&skill::PartOf(*human, Config().LeftHandRootPath),
               &skill::PartOf(*human, Config().RightHandRootPath)};
  }

  // Has a side effect: the place tested here is kept in m_summonPos, and the circle, the beams and
  // the new enemies all use it.
  bool Condition() override {
    m_summonPos = Body().Position() + Body().Forward() * Config().SummonDistance;
    return m_summonCount < Config().MaxSummonCount && IsRoadCell(MapCellAt(m_summonPos));
  }

  void OnStartWork() override {
    // The upper bound of Range is left out, hence the + 1: a CountRange of {1, 3} gives 1, 2 or 3.
    m_count = Random::Range(Config().CountRange.x, Config().CountRange.y + 1);
    activeMoveTile(false);
    m_sound = LastingSound(skill::Sound(AudioType::monster_skill_magicircle));
    m_effect = skill::Effect(kCircle, {.pos = m_summonPos});
    for (EffectHandle& beam : m_lineEffect) beam = skill::Effect(kBeam, {});
  }

  // Ignores whether the work was interrupted, since the walls must move again and the effects must
  // stop in either case.
  void OnEndWork(bool) override {
    m_sound.Stop();
    activeMoveTile(true);
    m_effect.Stop();
    for (EffectHandle& beam : m_lineEffect) beam.Stop();
  }

  static void activeMoveTile(bool active) {
    EventManager_::Instance().DispatchEvent(TerrainEvent::ActiveMoveTile{active});
  }

  // Runs at each step of the summoning clip. The casts give null when an effect is gone or of
  // another type, and that part is then skipped. Each beam runs from a hand, point 0, to the
  // circle, point 1.
  void updateEffect(float progress) {
    if (auto* circle = dynamic_cast<SummonEffect*>(m_effect.Effect())) circle->SetProgress(progress);
    for (size_t i = 0; i < m_hands.size(); ++i) {
      auto* beam = dynamic_cast<LineRendererEffect*>(m_lineEffect[i].Effect());
      if (!beam || !m_hands[i]) continue;
      beam->SetPosition(0, m_hands[i]->Position());
      beam->SetPosition(1, m_summonPos);
    }
  }

  void summonEnemy() {
    if (Config().EnemyID.empty()) return Log::Info("技能：{0}未配置怪物ID", SkillInfo().ID);
    EnemyGenerator::Instance().Generate(AnyOf(Config().EnemyID), m_summonPos, human->goalPos, nullptr,
                                        EnemyShow::kBornProp);
    ++m_summonCount;
    // A rolled count of 3 goes to 2 and 1, which repeat the stage, and then to 0, which ends it.
    SetNextStage(kSummoning, --m_count > 0 ? kSummoning : SkillStage::kEnd);
  }

  int m_count = 0;  // still to come in this release
  int m_summonCount = 0;
  Vec3 m_summonPos;
  std::array<Ref<Transform>, 2> m_hands;
  std::array<EffectHandle, 2> m_lineEffect;
  EffectHandle m_effect;
  LastingSound m_sound;
};
REGISTER_SKILL(EnemySkill_GodSummon)

}  // namespace game
