/*
 * Turns away traps whose base ID is listed, for damage or for triggering as m_targetType says.
 * OnTrapTarget starts a shimmer when it refuses, and Update fades and then stops it.
 */
#include "enemies/buffs/InvalidTrapTargetBuff.h"

#include "core/MathExt.h"
#include "enemies/EnemyController.h"
#include "enemies/UnitEffects.h"
#include "enemies/corpses/Corpse.h"
#include "engine/scene/Time.h"
#include "fx/effects/MaterialEffect.h"
#include "fx/effects/SharedEffects.h"
#include "traps/TrapManager.h"

namespace game {

bool InvalidTrapTargetBuff::OnTrapTarget(int trapID, bool isDamage) {
  if (!EnumExt::Contains(m_targetType, isDamage ? TargetType::Damage : TargetType::Trigger)) return true;
  // Both sides are reduced to base IDs, so variants of a listed trap match too.
  if (std::ranges::count(m_trapID, TrapManager::GetBaseID(trapID), &TrapManager::GetBaseID) == 0) return true;
  // Another try during the shimmer is still refused, but neither restarts nor lengthens it.
  if (!std::exchange(m_isShimmering, true)) {
    m_effect = UnitEffects::Coat(Unit(), SharedEffect::kImmuneGlint);
    m_effectTimer = 0;
  }
  return false;
}

void InvalidTrapTargetBuff::Update() {
  if (!m_isShimmering) return;
  m_effectTimer += Time::Delta();
  m_isShimmering = m_effectTimer <= EFFECT_DURATION;
  if (!m_isShimmering) return m_effect.Stop();
  EffectBase* effect = m_effect.Effect();
  if (auto* coat = effect ? effect->As<MaterialEffect>() : nullptr) {
    // Falls from 1 to 0: after 0.75 of the 1.5 seconds it is 0.5.
    coat->SetStateProgress("Shine", 1 - m_effectTimer / EFFECT_DURATION);
    coat->SetStateProgress("Mask", Unit().GetCorpse().PieceMask());
  }
}

}  // namespace game
