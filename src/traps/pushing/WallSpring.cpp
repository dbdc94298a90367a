/*
 * Plays its springboard sound as an attack starts; Spring pushes along direction's forward by the
 * config's Displacement, and CanSpring has admitted just targets with an IPushed, which Spring
 * dereferences unchecked.
 */
#include "traps/pushing/WallSpring.h"

#include "config/AudioType.h"
#include "core/roles/IPushed.h"

namespace game {

REGISTER_CLASS(WallSpring)
REGISTER_ASSET(TrapInfo_WallSpring)

void WallSpring::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  PlaySound(AudioType::trap_hit_springboardcross);
}

bool WallSpring::CanSpring(const SceneObject& target) const { return target.Get<IPushed>(); }

void WallSpring::Spring(SceneObject& target) {
  target.Get<IPushed>()->Pushed(direction->Forward(), Info->Displacement, this);
  PlaySound(AudioType::trap_hit_dash);
}

}  // namespace game
