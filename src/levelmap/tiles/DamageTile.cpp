/*
 * Puts a trigger box on the tile, and when something tagged Player touches it, deals Damage once
 * for that contact and names no attacker.
 */
#include "levelmap/tiles/DamageTile.h"

#include "core/roles/IDamageable.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/SceneObject.h"

namespace game {

REGISTER_CLASS(DamageTile)

void DamageTile::OnStart() { Owner().Add<BoxCollider>().SetTrigger(true); }

void DamageTile::OnContactEnter(Collider&, Collider& other) {
  if (other.Owner().Tag() != "Player") return;
  if (auto* walker = other.GetComponent<IDamageable>()) walker->GetDamage(Damage, nullptr);
}

}  // namespace game
