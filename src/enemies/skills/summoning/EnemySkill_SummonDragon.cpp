/*
 * Summons enemies on random road cells near the caster, by repeating one stage for each of them.
 * Condition gathers the cells, summonDragon draws from them and decides whether the stage runs
 * again. Two counters are kept: one is reset in OnStartWork and limits a single release, the other
 * runs on and blocks further releases at MaxCount.
 */
#include "core/events/AchievementEvent.h"
#include "enemies/skills/SkillTools.h"
#include "fx/effects/SharedEffects.h"
#include "savedata/AchievementTypes.h"

namespace game {

struct EnemySkill_SummonDragonConfig : EnemySkillConfigBase {
  float PreSkillDuration = 2;
  float Duration = 0.6f;  // of each call
  float SummonInterval = 0.3f;
  int Count = 3;
  int Range = 4;  // in cells
  game::SummonEnemySetting SummonEnemySetting;
  FIELDS_EXTENDING(EnemySkill_SummonDragonConfig, EnemySkillConfigBase, PreSkillDuration, Duration,
                   SummonInterval, Count, Range, SummonEnemySetting)
};

// Calls little dragons out of the roads around it, one after the other.
class EnemySkill_SummonDragon : public Skill<EnemySkill_SummonDragonConfig> {
  static constexpr int kCalling = 2;

  void OnInit() override {
    AddStage(1, kCalling, {SkillClip(Config().PreSkillDuration)});
    // One pass takes 0.3 + 0.6 + 0.1 = 1 second with the default values, so three calls follow the
    // 2 seconds of preparation within about 3 seconds.
    AddStage(kCalling, SkillStage::kEnd,
             {SkillClip(Config().SummonInterval),
              SkillClip(Config().Duration, "Skill01").At(0.3f, [this] { summonDragon(); }), SkillClip(0.1f)});
    EventManager_::Instance().DispatchEvent<AchievementEvent::RegistDragon>();
  }

  // Fills m_summonPosList as it tests. A release relies on that list not being empty, because
  // summonDragon draws from it without a check.
  bool Condition() override {
    if (m_totalSummonCount >= Config().SummonEnemySetting.MaxCount) return false;
    m_summonPosList = skill::CellsAround(MapCellAt(Body().Position()), -Config().Range, Config().Range - 1);
    std::erase_if(m_summonPosList, [](Int2 cell) { return !IsRoadCell(cell); });
    return !m_summonPosList.empty();
  }

  void OnStartWork() override { m_summonCount = 0; }

  // A release that runs to its end earns nothing; the achievement is for breaking it off, and not
  // when the unit is merely cleared away.
  void OnEndWork(bool isInterrupt) override {
    if (!isInterrupt || IsClearedAway()) return;
    skill::Unlock(AchievementType::SHUT_UP);
    EventManager_::Instance().DispatchEvent<AchievementEvent::InterruptDragon>();
  }

  void summonDragon() {
    // Drawn anew for each call, so the same cell can come up twice.
    const Int2 cell = AnyOf(m_summonPosList);
    skill::SummonAt(Config().SummonEnemySetting.EnemyID, cell);
    skill::Effect(SharedEffect::kSummoned, {.pos = skill::PlaceOf(cell)});
    ++m_totalSummonCount;
    SetNextStage(kCalling, ++m_summonCount < Config().Count ? kCalling : SkillStage::kEnd);
  }

  std::vector<Int2> m_summonPosList;
  int m_summonCount = 0;  // in this release
  int m_totalSummonCount = 0;
};
REGISTER_SKILL(EnemySkill_SummonDragon)

}  // namespace game
