// A hand of the Bottomless Toybox. It reaches up for a thief who is being swallowed, and goes down with him.
#pragma once

#include "core/Game.h"
#include "engine/scene/Operations.h"
#include "engine/scene/SceneObject.h"

namespace game {

class AbyssHand : public Component {
 public:
  static constexpr char kTemplate[] = "Traps/Widget/AbyssHand.prefab";

  float MoveAnimationDuration = 0.6f;
  FIELDS(AbyssHand, MoveAnimationDuration)

  // It comes from below the pit.
  void Grab(Vec3 pit, SceneObject& prey);

  // It has reached him, whatever its time says.
  void finishAnimation() { m_isInAnimation = false; }
  OPERATIONS(AbyssHand, finishAnimation)

  void OnFrame() override;

 private:
  Ref<SceneObject> m_followObject;
  Vec3 m_start;
  float m_animationTimer = 0;
  bool m_isInAnimation = false;  // it hasn't reached him yet
};

}  // namespace game
