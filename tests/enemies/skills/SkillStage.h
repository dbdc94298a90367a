// A thief who has the skills of a test, with the game's own configurations but ready at once, and only once.
#pragma once

#include "enemies/skills/EnemySkillBase.h"
#include "enemies/skills/EnemySkillController.h"
#include "savedata/AchievementManager.h"
#include "tests/traps/TrapStage.h"

namespace game {

// clang-format off
enum SkillID {
  // Values run on from 1 without gaps and are used as IDs in the skill table, so a name put in the
  // middle would shift those after it.
  kAttack = 1, kAttackSoldier, kWhip, kShoot, kAngryPunch, kDestroy, kEatTrap, kFreezeTraps, kImmune, kRecovery, kMutation,
  kEatEnemy, kSand, kBullDash, kSuperJump, kJumpDash, kTorpedo, kFreezeWater, kDrownFreeze, kIceDigger, kIceBomb,
  kIceSummon, kShutPortal, kIceFall, kIceBreath, kFerryman, kFerrymanBuff, kSwimmer, kFourPower, kCrazyShoot, kShootEnemy,
  kGodSummon, kSummonDragon, kOvercook, kPiggyBank, kTornado, kSpotlight, kThrowCoin, kSwallow, kClone, kSpray,
};
// clang-format on

struct CasterStage : TrapStage {
  static constexpr int kCaster = 2;  // 150 health, 0.6 cells a second

  // There are no views to show achievements in.
  explicit CasterStage(const std::vector<std::string>& rows) : TrapStage(rows) {
    DestroyNow(&AchievementManager::Instance().Owner());
  }

  // Gives the object that the skills themselves read: a change before the spawn shapes their
  // start, a later one reaches a running skill.
  static EnemySkillConfigBase& ConfigOf(int id) {
    return *SkillConfigManager::GetConfig<EnemySkillConfigBase>(id);
  }
  // T must be the field's exact type, such as 120.0f for a float, since the field is found by type
  // and name and dereferenced at once.
  template <class T>
  static void Set(int id, const char* field, T value) {
    *ConfigOf(id).FindField<T>(field) = value;
  }

  // Configurations and the row of kind 2 are changed before the spawn, because the new unit takes
  // its skills from them. Later units of this kind get the same skills.
  EnemyController& Caster(const std::vector<int>& skills, Int2 cell, Int2 goal) {
    for (const int id : skills) {
      ConfigOf(id).CoolTime = 0.1f;
      ConfigOf(id).IsRandomStartCoolTime = false;
      ConfigOf(id).Probability = 1;
      ConfigOf(id).Limit = 1;
    }
    ChangeKind(kCaster, [&](EnemyInfo& row) {
      row.SkillID = {skills};
      row.Res = "Enemies/Gulper.prefab";
    });
    caster = &Spawn(cell, goal, kCaster);
    caster->GetTransform().LookAt(Place(goal));
    return *caster;
  }

  // Needs a caster that is still alive; a skill he lacks ends the test with a message.
  EnemySkillBase& SkillOf(int id) const {
    EnemySkillBase* skill = caster->skillController().GetSkill(id);
    if (!skill) throw std::runtime_error(Format("The caster hasn't got skill {0}", id));
    return *skill;
  }
  bool Begins(int id, double longest = 10) {
    return RunUntil([&] { return SkillOf(id).isWorking(); }, longest);
  }
  // Waits for a counted run. Interrupted runs don't count, so this means the skill got through.
  bool Releases(int id, double longest = 15) {
    return RunUntil([&] { return SkillOf(id).Times() > 0; }, longest);
  }

  static int CountOf(int kind) {
    const auto isOfKind = [kind](const Ref<EnemyController>& unit) {
      // The list may hold units that are already gone, hence the first check.
      return unit && unit->Info().ID == kind;
    };
    return static_cast<int>(std::ranges::count_if(EnemyGenerator::Instance().EnemyList(), isOfKind));
  }

  // Turns empty when the unit is destroyed.
  Ref<EnemyController> caster;
};

}  // namespace game
