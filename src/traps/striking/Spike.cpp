/*
 * Each strike lifts the survivors that can be shifted straight up by Info->Offset; the others
 * still count as hit.
 */
#include "traps/striking/Spike.h"

#include "config/AudioType.h"
#include "core/roles/IShifted.h"

namespace game {

REGISTER_CLASS(Spike)
REGISTER_ASSET(TrapInfo_Spike)

void Spike::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  PlaySound(AudioType::trap_hit_metal_pun);
}

bool Spike::AfterHit(SceneObject& target) {
  if (auto* body = target.Get<IShifted>()) body->Shifted(Vec3::Up(), Info->Offset, false, this);
  return true;
}

}  // namespace game
