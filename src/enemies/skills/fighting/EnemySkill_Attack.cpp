#include "core/Walls.h"
#include "enemies/skills/SkillTools.h"
#include "enemies/skills/ice/FallIceWall.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"
#include "traps/powers/TrapNoHurtPowerBuff.h"
#include "traps/tiles/IceWall.h"

namespace game {

struct EnemySkill_AttackConfig : EnemySkillConfigBase {
  float AttackDistace = 0.5f;
  FIELDS_EXTENDING(EnemySkill_AttackConfig, EnemySkillConfigBase, AttackDistace)
};

// Beats on the cage that holds it, or on what bars its way, until that breaks. What it can walk over or past
// is left alone.
class EnemySkill_Attack : public Skill<EnemySkill_AttackConfig>, public SkillAttacker {
  void OnInit() override {
    SetScript({SkillClip(0.5f, "Attack").At(1, [this] { Attack(); })});
  }

  bool Condition() override {
    constexpr float kBetweenLooks = 0.2f;  // there may be hundreds of thieves
    if ((m_sinceLook += deltaTime) < kBetweenLooks) return false;
    m_sinceLook = 0;
    target = nullptr;
    m_targetDamageable = nullptr;
    return human->IsLocked() ? FindCage() : FindBarrier();
  }

  bool FindCage() {
    const TrapMapUnit* traps = TrapManager::Instance().GetTrapMapUnit(human->InternalData().CurrPos);
    if (traps && traps->ContainerTrap && traps->ContainerTrap->canGetDamage) target = traps->ContainerTrap;
    return target;
  }

  // In the whole width of its body, so that those who are too broad for a gap get through too.
  std::span<const RayHit> Ahead(float reach) const {
    constexpr float kBodyShare = 0.8f;  // it may brush past things
    static const int layers = WallMask() | Layers::Mask({"Prop"});
    const Vec3 from = Body().Position() + Vec3(0, 0.5f, 0);
    return TubeCollection::CollectHits(from, kBodyShare * human->GetBodyRadius(), reach,
                                       Flat(human->InternalData().NextPosition - from), layers);
  }

  // The blocks of ice-cream machines, and those that giants call down. The map's own ice stays.
  static IDamageable* BlockOf(const Collider& collider) {
    if (!IsWall(collider)) return collider.BodyObject().Get<IDamageable>();
    return collider.GetComponentInParents<FallIceWall>() ? collider.GetComponentInParents<IceWall>()
                                                         : nullptr;
  }

  static TrapBase* WallTrapOf(const Collider& collider) {
    return IsWall(collider) ? collider.GetComponentInParents<TrapBase>() : nullptr;
  }

  bool FindBarrier() {
    for (const RayHit& hit : Ahead(Config().AttackDistace)) {
      m_targetDamageable = BlockOf(*hit.collider);
      if (auto* trap = WallTrapOf(*hit.collider); trap && trap->canGetDamage) target = trap;
      if (target || m_targetDamageable) return true;
    }
    return false;
  }

  // Walls stop only the middle of a body: one that is two cells wide would walk through what it beats on.
  void OnUpdate() override {
    constexpr float kTouch = 0.05f;
    if (human->Info().Grid > 1 && std::ranges::any_of(Ahead(kTouch), IsBreakable))
      human->InternalData().StopWalkFlag.Set(true);
  }

  // Also one that has a shield for the moment.
  static bool IsBreakable(const RayHit& hit) {
    if (BlockOf(*hit.collider)) return true;
    const TrapBase* trap = WallTrapOf(*hit.collider);
    return trap && (trap->canGetDamage || trap->GetComponent<TrapNoHurtPowerBuff>());
  }

  void Attack() {
    if (target) target->GetDamage(human->Info().Damage);
    if (m_targetDamageable) m_targetDamageable->GetDamage(human->Info().Damage, this);
  }

  Ref<TrapBase> target;
  Ref<IDamageable> m_targetDamageable;
  float m_sinceLook = 0;
};
REGISTER_SKILL(EnemySkill_Attack)

}  // namespace game
