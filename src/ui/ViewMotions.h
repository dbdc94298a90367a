// How views come and go. All of it runs in real time:
//
//   Routine RestartPanel::HideAnimation() { co_await ViewMotions::Fade(m_bg, 0, 0.2f); }
#pragma once

#include "engine/base/Math.h"
#include "fx/tweens/Tween.h"

namespace game::ViewMotions {

// How large a stamp is that comes down onto its place.
constexpr float kStampScale = 8;
Tween ScaleTo(Transform& part, float scale, float duration, TweenMode mode = TweenMode::Smooth);
Tween Fade(WidgetGroup& group, float alpha, float duration);
// Along the local x axis.
Tween SlideTo(Transform& part, float x, float duration);
// Fades in while it comes home from that far aside. Gives the move.
Tween SlideIn(WidgetGroup& group, float homeX, float aside, float duration = 0.2f);
// Shows a prompt, which then fades in and out for ever.
void Pulse(WidgetGroup& prompt);
void StopPulse(WidgetGroup& prompt);

// Moves a part of a view as little as it takes to lie on the screen, between what covers its upper and its
// lower edge.
void KeepOnScreen(UIRect& part, float margin = 0, float upperBar = 0, float lowerBar = 0);

}  // namespace game::ViewMotions
