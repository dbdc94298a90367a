// A trap in a wall that shoots straight ahead with each attack, from the start without waiting for thieves.
#pragma once

#include <string>
#include "traps/TrapBase.h"

namespace game {

class ProjectileBase;

// Its Speed is also that of its shots.
class ShootingDoor : public TrapBase {
 public:
  Ref<Transform> shootPoint;  // within the wall: a shot minds walls only after it has left one
  FIELDS_EXTENDING(ShootingDoor, TrapBase, shootPoint)

  // Its flight has ended.
  void DestroyDart(ProjectileBase& dart);

 protected:
  // The address of its template has a {0} for the door's level. None when there is no such template.
  ProjectileBase* ThrowDart(std::string_view address, float lifeTime, float damage);
  // Beyond the limit the oldest flight ends.
  void KeepInTheAir(ProjectileBase* dart, float limit);

 private:
  void SetStateAtBeginPlace() override { m_isAutoAttack = true; }

  std::vector<Ref<ProjectileBase>> m_activeList;  // the oldest first
};

}  // namespace game
