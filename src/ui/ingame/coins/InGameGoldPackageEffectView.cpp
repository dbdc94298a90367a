/*
 * Plays the bag's entry as one sequence on fixed times: drop, squeeze, bounce, flight. Init resets
 * position and scale first, as an earlier run ends with the bag shrunk at the target.
 */
#include "ui/ingame/coins/InGameGoldPackageEffectView.h"

#include "fx/tweens/EasyTween.h"
#include "fx/tweens/TransformTweenExtension.h"

namespace game {

REGISTER_CLASS(InGameGoldPackageEffectView)

void InGameGoldPackageEffectView::Init() {
  const Vec2 target = UIParameters().Target;
  Transform& view = GetTransform();
  view.SetLocalScale(Vec3::One());
  m_gold->SetLocalPosition(topPos);
  m_gold->SetLocalScale(Vec3::One());
  m_sequence = EasyTween::Sequence(this).Wait(0.05f);
  m_sequence.Insert(0.05f, DoLocalTranslate(m_gold, midePos, 0.3f, TweenMode::Resilience));
  // Starts as the drop ends, at 0.05 + 0.3, and squeezes the whole view, leaving the scale of
  // m_gold to the flight.
  m_sequence.Insert(0.35f, DoScale(view, {Scale_X, Scale_Y, Scale_X}, 0.15f, TweenMode::Parabola));
  m_sequence.Insert(0.5f, DoScale(view, Vec3::One(), 0.2f).SetCustomCurve("Bounce"));
  m_sequence.Insert(0.72f, DoTranslateX(m_gold, target.x, 0.5f, TweenMode::Accelerated));
  m_sequence.Insert(0.7f, DoTranslateY(m_gold, target.y, 0.5f, TweenMode::Resilience));
  m_sequence.Insert(0.7f, DoScale(m_gold, Vec3::One() * 0.2f, 0.5f, TweenMode::Smooth));
  m_sequence.SetIsUnscaleMode(true).OnCompleted({this, &IUIView::CloseSelf}).Play();
  // Later than the last step, which ends at 0.72 + 0.5 = 1.22.
  CloseAfter(1.3f);  // whatever becomes of the sequence, the bag must arrive
}

}  // namespace game
