/*
 * Turns deaths near a unit into a count and a bigger body, and later turns that count into new
 * enemies. EnemySkill_FerrymanBuff listens for EnemyDeath between Start and End and raises
 * BuffCount. EnemySkill_Ferryman fetches that skill from the same unit in Start, then reads the
 * count in Condition and Release. Without the first skill the second stays idle, as its Condition
 * is false. A release ends the unit's own life once the souls are on their way.
 */
#include "core/EventIds.h"
#include "core/Subscriptions.h"
#include "enemies/BodyGrowth.h"
#include "enemies/skills/EnemySkillController.h"
#include "enemies/skills/SkillTools.h"
#include "enemies/skills/summoning/Soul.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "savedata/AchievementTypes.h"

namespace game {

struct EnemySkill_FerrymanBuffConfig : EnemySkillConfigBase {
  int PerEnemyBuff = 1;  // not used
  int Range = 4;
  float WeightIncreaseRate = 0.1f;  // its growth for each soul
  float MaxBodySize = 1.6f;
  float EffectMove = 1;        // how fast the souls come
  std::string EffectRootPath;  // and where to
  FIELDS_EXTENDING(EnemySkill_FerrymanBuffConfig, EnemySkillConfigBase, PerEnemyBuff, Range,
                   WeightIncreaseRate, MaxBodySize, EffectMove, EffectRootPath)
};

// Gathers the souls of those who are beaten near it, and grows with them. It is never released.
class EnemySkill_FerrymanBuff : public Skill<EnemySkill_FerrymanBuffConfig> {
 public:
  // Public because EnemySkill_Ferryman reads it, both as a condition and as the upper limit of
  // souls to send.
  int BuffCount = 0;

 private:
  static constexpr int kSoulRises = 1026;

  void OnInit() override {}
  bool Condition() override { return false; }

  void Start() override {
    m_subscriptions.Add(EnemyEvent::EnemyDeath, {this, &EnemySkill_FerrymanBuff::OnEnmeyDeath});
  }
  void End() override {
    m_subscriptions.Clear();
    for (EffectHandle& soul : m_effects) soul.Stop();
  }

  void OnEnmeyDeath(EnemyController* enemy, EnemyDeathStyle deathStyle) {
    if (human->IsDead() || deathStyle != EnemyDeathStyle::Explode) return;
    const Vec3 way = LevelWay(Body().Position(), enemy->GetTransform().Position());
    if (way.Length() > static_cast<float>(Config().Range)) return;
    ++BuffCount;
    human->SetBodySize(std::min(Config().MaxBodySize, BodySizeGrownBy(*human, Config().WeightIncreaseRate)));

    // Handles whose effect is already gone are dropped here, so the list doesn't grow with every
    // death.
    std::erase_if(m_effects, [](const EffectHandle& soul) { return soul.IsNull(); });
    m_effects.push_back(EffectManager::Instance().Play(
        kSoulRises, {.pos = Body().Position() + way, .scale = Vec3::One() * 0.5f}));
    skill::Sound(AudioType::monster_skill_absorb);
    // With an inactive owner no routine is started, and the soul is left for End to stop.
    if (human->Owner().IsActive()) human->StartRoutine(MoveSoul(m_effects.back()));
  }

  // Works in two phases: the soul flies to the lantern at EffectMove per second, then sticks to it
  // for 0.6 seconds before it is stopped. The lantern's position is read anew each frame, so the
  // soul follows a walking owner.
  Routine MoveSoul(EffectHandle soul) {
    const Ref<Transform> lantern = &skill::PartOf(*human, Config().EffectRootPath);
    for (float rest = 0.6f; rest > 0 && lantern && !human->IsDead();) {
      co_await NextFrame();
      // Either of them may have gone during the wait, so both are tested again before they are
      // used.
      if (soul.IsNull() || !lantern) break;
      Transform& wisp = soul.Effect()->GetTransform();
      // A rest below 0.6 means that it has arrived once. From then on it stays on the lantern,
      // even if that moves more than 0.1 in one frame.
      const bool isThere = rest < 0.6f || Distance(wisp.Position(), lantern->Position()) <= 0.1f;
      wisp.SetPosition(
          isThere ? lantern->Position()
                  : MoveTowards(wisp.Position(), lantern->Position(), Config().EffectMove * Time::Delta()));
      if (isThere) rest -= Time::Delta();
    }
    soul.Stop();
  }

  std::vector<EffectHandle> m_effects;
  Subscriptions m_subscriptions;
};
REGISTER_SKILL(EnemySkill_FerrymanBuff)

struct EnemySkill_FerrymanConfig : EnemySkillConfigBase {
  float PreSkillDuration = 2;
  int HealthCondition = 10;  // in percent
  int EnemyID = 2;           // what the souls become
  int MaxSummon = 10;
  float SoulMoveVlocity = 2;
  int MaxEnemyCount = 15;  // souls and ferrymen together
  FIELDS_EXTENDING(EnemySkill_FerrymanConfig, EnemySkillConfigBase, PreSkillDuration, HealthCondition,
                   EnemyID, MaxSummon, SoulMoveVlocity, MaxEnemyCount)
};

// When it is nearly beaten it gives itself up, and sends its souls back to where thieves come from, as new
// thieves.
class EnemySkill_Ferryman : public Skill<EnemySkill_FerrymanConfig> {
  static constexpr int kGlow = 1027, kSoul = 1101;

  void OnInit() override {
    SetScript({SkillClip(Config().PreSkillDuration, "Skill01").At(1, [this] { Release(); })});
  }
  void Start() override { m_skill = skillController->GetSkill<EnemySkill_FerrymanBuff>(); }
  void End() override {
    if (!IsClearedAway()) skill::Unlock(AchievementType::FALO_FORGETABLE);
  }

  // Compares without dividing: with 500 MaxHP and a HealthCondition of 10 it holds from 50 HP
  // down, as 50 * 100 <= 10 * 500.
  bool Condition() override {
    return m_skill && m_skill->BuffCount > 0 &&
           human->CurrHP() * 100 <= static_cast<float>(Config().HealthCondition) * human->MaxHP();
  }

  void Release() {
    const auto isFerryman = [this](const Ref<EnemyController>& unit) {
      return unit && unit->Info().ID == human->Info().ID;
    };
    const auto ferrymen =
        static_cast<int>(std::ranges::count_if(EnemyGenerator::Instance().EnemyList(), isFerryman));
    // The smallest limit wins: with 12 souls gathered, 3 ferrymen listed and the default limits it
    // is min(12, 15 - 3, 10) = 10. With 15 ferrymen or more it is zero or less, and the loop below
    // doesn't run.
    const int souls = std::min({m_skill->BuffCount, Config().MaxEnemyCount - ferrymen, Config().MaxSummon});
    const std::vector<Int2>& bornPoints = TerrainManager::Instance().BornPoints;
    skill::Effect(kGlow, {.pos = human->Center()});
    for (int i = 0; i < souls && !bornPoints.empty(); ++i) summonSoul(AnyOf(bornPoints));
    human->Kill(false);
    skill::Sound(AudioType::Anubis_skill_summon);
  }

  // SummonLater is called at once, while the capture is made; what it returns waits for the
  // arrival. The callback holds no pointer to this skill, because the ferryman is killed while its
  // souls still fly.
  void summonSoul(Int2 cell) {
    Soul::Send(kSoul, human->Center(), skill::PlaceOf(cell), Config().SoulMoveVlocity,
               [cell, arrive = skill::SummonLater(Config().EnemyID, cell)] {
                 skill::Effect(kGlow, {.pos = skill::PlaceOf(cell)});
                 arrive();
               });
  }

  EnemySkill_FerrymanBuff* m_skill = nullptr;
};
REGISTER_SKILL(EnemySkill_Ferryman)

}  // namespace game
