// Marks one cell of a trap's reach. The last one fades out.
#pragma once

#include "core/Game.h"
#include "engine/scene/Component.h"

namespace game {

class AttackAreaController : public Component {
 public:
  // The share of its length over which it fades.
  void Draw(float fade) { SetLook("_Fade", fade); }
  void DrawFade() { Draw(fadeParam); }
  void WithDraw() { Draw(0); }

  float fadeParam = 0.5f;
  FIELDS(AttackAreaController, fadeParam)

  void OnFrame() override;

 private:
  void SetLook(std::string_view name, float value);
};

}  // namespace game
