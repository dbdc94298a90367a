#include "enemies/skills/SkillTools.h"
#include "traps/TrapBase.h"

namespace game {

struct EnemySkill_AttackConfig : EnemySkillConfigBase {
  float AttackDistace = 0.5f;
  FIELDS_EXTENDING(EnemySkill_AttackConfig, EnemySkillConfigBase, AttackDistace)
};

// Hits the trap, or whatever else can be broken, that stands in its way.
class EnemySkill_Attack : public Skill<EnemySkill_AttackConfig>, public SkillAttacker {
  void OnInit() override {
    SetScript({SkillClip(0.5f, "Attack").At(1, [this] { Attack(); })});
  }

  bool Condition() override {
    static const int props = Layers::Mask({"Prop"});
    const Vec3 from = Body().Position() + Vec3(0, 0.5f, 0);
    target = nullptr;
    m_targetDamageable = nullptr;
    for (TrapBase* trap : TubeCollection::CollectTrap(from, 0.1f, Config().AttackDistace, Body().Forward()))
      if (trap->canGetDamage && !target) target = trap;
    if (target) return true;
    const auto others =
        TubeCollection::CollectDamageable(from, 0.1f, Config().AttackDistace, Body().Forward(), props);
    if (!others.empty()) m_targetDamageable = others[0];
    return !others.empty();
  }

  void Attack() {
    if (target) target->GetDamage(human->Info().Damage);
    if (m_targetDamageable) m_targetDamageable->GetDamage(human->Info().Damage, this);
  }

  Ref<TrapBase> target;
  Ref<IDamageable> m_targetDamageable;
};
REGISTER_SKILL(EnemySkill_Attack)

}  // namespace game
