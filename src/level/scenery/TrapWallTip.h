// Lets a wall, and all that share its material, glow while the player places a trap that needs a wall.
#pragma once

#include "core/Subscriptions.h"
#include "engine/scene/SceneObject.h"

namespace game {

class TrapWallTip : public Component {
 public:
  Vec2 IntensityRange{0, 2};
  float shineFrequency = 1;  // radians a second
  FIELDS(TrapWallTip, IntensityRange, shineFrequency)

  void OnCreate() override;
  void OnFrame() override;
  void OnDestroy() override;

 private:
  void Begin(int trapID);
  void End();
  void SetIntensity(float intensity) const;

  Subscriptions m_subscriptions{this};
  bool m_isCreating = false;
  float m_timeStamp = 0;
};

}  // namespace game
