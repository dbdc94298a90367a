/*
 * Tells SpringTrap whom this board can spring, how it is done and by which key he is known again;
 * SpringTrap decides when it happens and keeps the count.
 */
#include "traps/pushing/SpringBoard.h"

#include "config/AudioType.h"
#include "core/EventManager_.h"
#include "core/events/TerrainEvent.h"
#include "core/roles/IReuseableObject.h"
#include "core/roles/IThrown.h"
#include "traps/TrapTools.h"

namespace game {

REGISTER_CLASS(SpringBoard)
REGISTER_ASSET(TrapInfo_SpringBoard)

void SpringBoard::ShowAttackArea(bool) {
  EventManager_::Instance().DispatchEvent(TerrainEvent::ShowTrapPointerArea{
      GetTransform().Position(), GetTransform().Forward(), Info->Displacement});
}

void SpringBoard::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  PlaySound(AudioType::trap_hit_springboard);
}

// Nobody flies over a wall or a lawn.
bool SpringBoard::IsBlocked() const { return IsWallAhead(GetTransform()); }

bool SpringBoard::CanSpring(const SceneObject& target) const { return target.Get<IThrown>(); }

void SpringBoard::Spring(SceneObject& target) {
  // Displacement counts cells: 3 of them at a cell size of 2 make a way of 6. IThrown needs no
  // check here, because SpringTrap asks CanSpring first.
  const Vec3 way = GetTransform().Forward() * (CellSize() * Info->Displacement);
  target.Get<IThrown>()->Thrown(GetTransform().Position(), way, Info->Damage, this);
}

int SpringBoard::KeyOf(const SceneObject& target) const {
  // HurtList and m_record both go by this key, so it must not change while somebody is still to be
  // recognised.
  const auto* pooled = target.Get<IReuseableObject>();
  return pooled ? pooled->GetID() : target.InstanceId();
}

}  // namespace game
