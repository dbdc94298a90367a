/*
 * Strikes in rounds. The condition keeps the first fitting soldier it finds in the circle as the
 * target, the attack spends that target on a blow, and the end of the idle clip asks the condition
 * again: a find leads back to stage 1 for another round, and none ends the skill.
 */
#include "enemies/allies/AHumanoidTrapController.h"
#include "enemies/skills/SkillTools.h"

namespace game {

struct EnemySkill_AttackHumanoidTrapConfig : EnemySkillConfigBase {
  float Damage = 50;
  float Radius = 1;
  float AttackInterval = 1;
  FIELDS_EXTENDING(EnemySkill_AttackHumanoidTrapConfig, EnemySkillConfigBase, Damage, Radius, AttackInterval)
};

// Fights the player's soldiers for as long as one of them is near.
class EnemySkill_AttackHumanoidTrap : public Skill<EnemySkill_AttackHumanoidTrapConfig>,
                                      public SkillAttacker {
  void OnInit() override {
    SetScript({SkillClip(1, "Attack").At(0.6f, [this] { Attack(); }),
               SkillClip(Config().AttackInterval, "Idle", -2)
                   .EachStep([this](float) { FaceToTarget(); })
                   .At(1, [this] { SetNextStage(1, Condition() ? 1 : SkillStage::kEnd); })});
  }

  bool Condition() override {
    for (EnemyController* unit : CircleCollection::Collect(Body().Position(), Config().Radius)) {
      // One who floats on water lies too low for his blows.
      if (!unit->As<AHumanoidTrapController>() || unit->Top().y < human->Center().y) continue;
      m_target = unit;
      return true;
    }
    return false;
  }

  void Attack() {
    // The target just allows the blow; who is hurt is looked up anew in the sector ahead, so
    // several soldiers can be hit and one who has left it is spared. Emptying the field makes one
    // find good for one blow.
    if (!std::exchange(m_target, nullptr)) return;
    for (IDamageable* hit :
         SectorCollection::Collect(human->Center(), Body().Forward(), 90, Config().Radius, 0.4f, 0, 1))
      if (dynamic_cast<AHumanoidTrapController*>(hit)) hit->GetDamage(Config().Damage, this);
  }

  void FaceToTarget() {
    if (m_target) skill::Face(Body(), m_target->GetTransform().Position());
  }

  Ref<EnemyController> m_target;
};
REGISTER_SKILL(EnemySkill_AttackHumanoidTrap)

}  // namespace game
