/*
 * ExecuteObjectsInDamage hits a victim once per attack, as HurtList is cleared in BackStateEnter.
 * A kill goes to Feed, which counts it, darkens or tints the pit by UpdateTrapColor and, for a
 * victim that can be swallowed, raises the damage of later hits.
 */
#include "traps/holding/Abyss.h"

#include "core/roles/IDamageable.h"
#include "core/roles/ISwallow.h"
#include "engine/base/Text.h"
#include "savedata/AchievementManager.h"
#include "traps/TrapTools.h"
#include "traps/holding/AbyssHand.h"

namespace game {

REGISTER_CLASS(Abyss)
REGISTER_ASSET(TrapInfo_Abyss)

void Abyss::OnCreate() {
  TrapBase::OnCreate();
  m_originColor = pit->color;
}

void Abyss::OnDestroy() {
  m_growl.Stop();
  TrapBase::OnDestroy();
}

void Abyss::inherit(TrapBase& oldTrap) {
  const auto* old = oldTrap.As<Abyss>();
  if (!old) return;
  // The new trap takes over bonus, count and label, then works out its pit colour from that count.
  AdditionalBuffs = old->AdditionalBuffs;
  DamageSuperpose = old->DamageSuperpose;
  KillNumber = old->KillNumber;
  UpdateTrapColor();
}

bool Abyss::AttackDelay() {
  m_growl = LastingSound(AudioType::trap_hit_abyss);
  return false;
}

void Abyss::BackStateEnter() {
  m_growl.Stop();
  HurtList.clear();
  TrapBase::BackStateEnter();
}

void Abyss::ExecuteObjectsInDamage() {
  for (const auto& target : UnhurtTargets()) {
    OnAttackEnemy(*target);
    auto* victim = target->Get<IDamageable>();
    if (!victim) continue;
    HurtList.insert(target->InstanceId());
    if (victim->GetDamage(GetFinalDamage(DamageSuperpose + Info->Damage), this)) Feed(*target);
  }
}

void Abyss::Feed(SceneObject& victim) {
  // Equality asks for the achievement just as the count reaches STEP_COUNT, not at later kills.
  if (++KillNumber == STEP_COUNT)
    AchievementManager::Instance().UnlockAchivement(AchievementType::ABYSS_FULL);
  UpdateTrapColor();
  auto* meal = victim.Get<ISwallow>();
  // A victim without ISwallow still counts for colour and achievement, but adds no damage.
  if (!meal) return;
  DamageSuperpose += Config<TrapInfo_Abyss>().AddDamage;
  meal->Swallow();
  AdditionalBuffs[0] = Format("+{0}", DamageSuperpose);
  if (auto* hand = PopWidget<AbyssHand>(AbyssHand::kTemplate)) hand->Grab(GetTransform().Position(), victim);
}

void Abyss::UpdateTrapColor() {
  // Four kills of ten give 0.4 of the way to FinalColor; without the cast, integer division would
  // give 0 until the tenth.
  pit->color = Lerp(m_originColor, FinalColor, Clamp01(static_cast<float>(KillNumber) / STEP_COUNT));
}

}  // namespace game
