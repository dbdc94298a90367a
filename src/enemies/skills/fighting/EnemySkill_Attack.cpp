#include "enemies/skills/SkillTools.h"
#include "engine/physics/Collider.h"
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
    const auto hits =
        TubeCollection::CollectHits(from, 0.1f, Config().AttackDistace, Body().Forward(), props);
    for (const RayHit& hit : hits) {
      TrapBase* trap = hit.collider->GetComponentInParents<TrapBase>();
      if (!trap || !trap->canGetDamage) continue;
      target = trap;
      return true;
    }
    for (const RayHit& hit : hits) {
      m_targetDamageable = hit.collider->BodyObject().Get<IDamageable>();
      if (m_targetDamageable) return true;
    }
    return false;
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
