/*
 * Coats the unit when the buff starts and sets the coat's "Red" state to 1; OnClearBuff needs the
 * handle kept here.
 */
#include "enemies/buffs/WhipBuff.h"

#include "enemies/UnitEffects.h"
#include "fx/effects/MaterialEffect.h"
#include "fx/effects/SharedEffects.h"

namespace game {

void WhipBuff::OnGetBuff() {
  m_effect = UnitEffects::Coat(Unit(), SharedEffect::kImmuneGlint, [](EnemyController&, EffectBase& effect) {
    if (auto* coat = effect.As<MaterialEffect>()) coat->SetStateProgress("Red", 1);
  });
}

}  // namespace game
