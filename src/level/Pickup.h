// Something that drops onto the map for the player to tap, and shrinks away when it is left alone.
#pragma once

#include "core/roles/IClickable.h"
#include "engine/picture/Renderer.h"
#include "engine/scene/SceneObject.h"

namespace game {

class Pickup : public Component, public IClickable {
 public:
  float m_initVelocity = 3;              // of its hop
  float m_destroyDelayTime = 3;          // after the player has turned it down
  float m_neglectDestroyDelayTime = 20;  // untouched
  float m_smallTime = 0.5f;
  Ref<Renderer> timer;  // a ring that empties until it leaves
  FIELDS(Pickup, m_initVelocity, m_destroyDelayTime, m_neglectDestroyDelayTime, m_smallTime, timer)

  void Place(Vec3 position);
  void Remove() { Destroy(&Owner()); }

 protected:
  // The time runs once the level has started.
  void VanishAfter(float delay);
  // Also when it has begun to shrink.
  void Stay();
  // The player is done with it.
  void DestroyBox(bool removeNow);

 private:
  Routine Vanish(float delay);
  void ShowTimeLeft(float share);

  RoutineHandle m_destroyCor;
  std::optional<Vec3> m_fullScale;  // while it shrinks
};

}  // namespace game
