#include "ui/widgets/LerpImage.h"

#include "fx/tweens/ValueTween.h"

namespace game {

REGISTER_CLASS(LerpImage)

void LerpImage::StartLerp(float time, bool isUnscale) {
  ValueTween::To(
      this, [] { return 0.0f; }, [this](float value) { m_switch = value; }, 1, time)
      .SetIsUnscaleTime(isUnscale);
}

// The second picture is there before the first one begins to fade, so that nothing behind them shines
// through.
void LerpImage::Draw(Painter& painter) {
  const std::shared_ptr<Sprite> first = GetSprite();
  const float alpha = Alpha();
  SetAlpha(alpha * std::min(1.0f, 2 - 2 * m_switch));
  if (m_switch < 1) Image::Draw(painter);
  SetSprite(secondSprite);
  SetAlpha(alpha * std::min(1.0f, 2 * m_switch));
  if (m_switch > 0) Image::Draw(painter);
  SetSprite(first);
  SetAlpha(alpha);
}

}  // namespace game
