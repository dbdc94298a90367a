/*
 * Can begin at any time, and at the 0.35 mark of its one clip freezes the traps then in the level;
 * one built later stays free.
 */
#include "enemies/skills/SkillTools.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"

namespace game {

struct EnemySkill_FrozenAllTrapConfig : EnemySkillConfigBase {
  float FrozenDuration = 2;
  FIELDS_EXTENDING(EnemySkill_FrozenAllTrapConfig, EnemySkillConfigBase, FrozenDuration)
};

// Freezes every trap of the level for a while.
class EnemySkill_FrozenAllTrap : public Skill<EnemySkill_FrozenAllTrapConfig> {
  void OnInit() override {
    SetScript({SkillClip(4.6f, "Skill03").At(0.35f, [this] { Release(); })});
  }
  bool Condition() override { return true; }

  void Release() {
    // Walks a copy, so a change to the manager's list during the freezing can't break the loop.
    for (const Ref<TrapBase>& trap : std::vector(TrapManager::Instance().GetInGameTraps()))
      if (trap) trap->Frozen(Config().FrozenDuration);
  }
};
REGISTER_SKILL(EnemySkill_FrozenAllTrap)

}  // namespace game
