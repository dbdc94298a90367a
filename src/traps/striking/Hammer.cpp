/*
 * Each strike plays its impact at effectPos, then stuns and flattens whoever can be stunned, both
 * for the same number of seconds.
 */
#include "traps/striking/Hammer.h"

#include "config/AudioType.h"
#include "core/roles/IDeformedable.h"
#include "core/roles/IStun.h"
#include "fx/effects/EffectManager.h"

namespace game {

REGISTER_CLASS(Hammer)
REGISTER_ASSET(TrapInfo_Hammer)

namespace {
constexpr int kHammerImpactEffect = 1028;
}

void Hammer::ForwardStateEnter() {
  if (!m_isInOverview)
    EffectManager::Instance().Play(kHammerImpactEffect,
                                   {.pos = effectPos->Position(), .rotation = GetTransform().Rotation()});
  PlaySound(AudioType::trap_hit_metal_thump);
  TrapBase::ForwardStateEnter();
}

bool Hammer::AfterHit(SceneObject& target) {
  auto* dizzy = target.Get<IStun>();
  // One who can't be stunned isn't flattened either, but true still puts him on HurtList, so the
  // same strike doesn't hit him twice.
  if (!dizzy) return true;
  const float seconds = Config<TrapInfo_Hammer>().VertigoTime;
  dizzy->Stun(seconds);
  if (auto* body = target.Get<IDeformedable>()) body->Deform({1, 0.2f, 1}, seconds);
  return true;
}

}  // namespace game
