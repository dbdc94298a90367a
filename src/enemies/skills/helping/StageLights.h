#pragma once

#include "core/Game.h"
#include "engine/picture/Renderer.h"
#include "engine/picture/SpotLight.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"
#include "fx/tweens/Tween.h"

namespace game {

// The lamps that sweep above a level, and its dance floor. They stand on the scene's object "LightRotator".
class StageLights : public Component {
 public:
  Ref<Transform> LightRoot;  // the lamps are its children
  Ref<Renderer> Floor;       // seen only while it is lit
  float degreesPerSecond = 20;
  FIELDS(StageLights, LightRoot, Floor, degreesPerSecond)

  // They stop sweeping and swing onto the place, while the floor is lit.
  void Converge(Vec3 target, float intensity, float duration);
  void Flare(float intensity);
  // Back to how the scene had them, within a second.
  void Rest();

  void OnCreate() override;
  void OnFrame() override { GetTransform().Rotate({0, degreesPerSecond * Time::Delta(), 0}); }

 private:
  struct Lamp {
    Ref<SpotLight> light;
    Quat restRotation;
    float restIntensity = 0;
    Tween dimming;
  };
  static void Dim(Lamp& lamp, float intensity, float duration);
  void LightFloor(bool isLit);

  std::vector<Lamp> m_lamps;
};

}  // namespace game
