#include "enemies/buffs/BuffController.h"
#include "enemies/buffs/InvalidTrapTargetBuff.h"
#include "enemies/skills/SkillTools.h"

namespace game {

struct EnemySkill_ImmuneToTrapConfig : PassiveSkillConfigBase {
  TargetType Type = static_cast<TargetType>(3);  // it neither sets them off nor is hit
  std::vector<int> TrapMask;
  FIELDS_EXTENDING(EnemySkill_ImmuneToTrapConfig, PassiveSkillConfigBase, Type, TrapMask)
};

// Some kinds of traps can't get at it.
class EnemySkill_ImmuneToTrap : public Skill<EnemySkill_ImmuneToTrapConfig> {
  void OnInit() override {
    PassiveSkillBase::OnInit();
    SetScript({SkillClip(0).At(1, [this] { addMask(); })});
  }

  void addMask() {
    if (Config().TrapMask.empty()) return;
    human->buffController().AddBuff(
        std::make_shared<InvalidTrapTargetBuff>(Config().TrapMask, Config().Type));
  }
};
REGISTER_SKILL(EnemySkill_ImmuneToTrap)

}  // namespace game
