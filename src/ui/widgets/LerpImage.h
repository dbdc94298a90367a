#pragma once

#include "core/Game.h"
#include "engine/interface/Image.h"

namespace game {

// A picture that fades over to another one.
class LerpImage : public Image {
 public:
  std::shared_ptr<Sprite> secondSprite;
  FIELDS_EXTENDING(LerpImage, Image, secondSprite)

  // Shows the first picture.
  void ResetSwitcher() { m_switch = 0; }
  // isUnscale: in real time, which goes on while the game is paused.
  void StartLerp(float time, bool isUnscale);
  // 0 shows the first picture, 1 the second one.
  float Switch() const { return m_switch; }

  void OnEnable() override { ResetSwitcher(); }
  void Draw(Painter& painter) override;

 private:
  float m_switch = 0;
};

}  // namespace game
