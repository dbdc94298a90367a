// Shows how far a trap reaches, and whether it could stand there.
#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace game {

class CircleAttackArea : public Component {
 public:
  void SetRadius(float radius);
  void SetColor(bool enable);
  void SetEnable() { SetColor(true); }
  void SetDisable() { SetColor(false); }

  Color EnableColor, DisableColor;
  // Its light, and by how many stops that is brighter.
  Color EnableColorHDR, DisableColorHDR;
  float EnableColorHDRIntensity = 0, DisableColorHDRIntensity = 0;
  FIELDS(CircleAttackArea, EnableColor, DisableColor, EnableColorHDR, DisableColorHDR,
         EnableColorHDRIntensity, DisableColorHDRIntensity)

  void OnCreate() override;

 private:
  Ref<Renderer> m_circle;
  float m_originScale = 1;
};

}  // namespace game
