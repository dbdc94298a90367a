/*
 * Drops blocks of ice on the road cells of one randomly chosen point set, in three waves during a
 * single clip. Condition picks the set, Release drops a third of it each time, and every block
 * reports back through OnFreeze how many it caught. The counts add up over the waves.
 */
#include "enemies/skills/SkillTools.h"
#include "enemies/skills/ice/FallIceWall.h"
#include "savedata/AchievementTypes.h"

namespace game {

struct EnemySkill_FallIceWallConfig : EnemySkillConfigBase {
  struct Vector2List {
    std::vector<Int2> List;
    FIELDS(Vector2List, List)
  };
  float IceWallLifeTime = 120;
  float IceWallHealth = 1000;
  std::vector<Vector2List> FallPointsSet;  // each release takes the cells of one
  float FallSpeed = 6;
  float FallHeight = 6;
  FIELDS_EXTENDING(EnemySkill_FallIceWallConfig, EnemySkillConfigBase, IceWallLifeTime, IceWallHealth,
                   FallPointsSet, FallSpeed, FallHeight)
};

// Calls blocks of ice down on the roads, in three waves.
class EnemySkill_FallIceWall : public Skill<EnemySkill_FallIceWallConfig> {
  static constexpr int kSnowGiant = 54;

  void OnInit() override {
    SetScript({SkillClip(4, "Skill02")
                   .At(0.27f, [this] { Release(0); })
                   .At(0.53f, [this] { Release(1); })
                   .At(0.7f, [this] { Release(2); })});
  }

  bool Condition() override {
    if (Config().FallPointsSet.empty()) return false;
    m_pointSet = AnyOf(Config().FallPointsSet).List;
    // One road cell is enough to start; Release skips the others that are not road.
    return std::ranges::any_of(m_pointSet, &IsRoadCell);
  }

  void OnStartWork() override { m_freezeCount = 0; }

  void Release(size_t wave) {
    const size_t third = m_pointSet.size() / 3;
    // The last wave also takes what the division leaves over: 8 cells fall as 2, 2 and 4.
    for (const Int2 cell : m_pointSet.subspan(wave * third, wave < 2 ? third : std::dynamic_extent)) {
      auto* wall = IsRoadCell(cell)
                       ? skill::Drop<FallIceWall>("Enemies/Items/FallIceWall.prefab", skill::PlaceOf(cell))
                       : nullptr;
      if (!wall) continue;
      // Must be set before Init, which lands the block at once when there is no fall time. A block
      // can outlive the giant, so the Ref is tested before the skill is touched.
      wall->FreezeCallback = [this, giant = Ref(human)](int count) {
        if (giant) OnFreeze(count);
      };
      wall->Init(cell, Config().IceWallLifeTime, Config().IceWallHealth, Config().FallSpeed,
                 Config().FallHeight);
    }
  }

  void OnFreeze(int count) {
    m_freezeCount += count;
    if (m_freezeCount > 2 && human->Info().ID == kSnowGiant) skill::Unlock(AchievementType::MISS_SKILL);
  }

  std::span<const Int2> m_pointSet;
  int m_freezeCount = 0;  // by this release
};
REGISTER_SKILL(EnemySkill_FallIceWall)

}  // namespace game
