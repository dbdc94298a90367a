// Tweens of any number or vector. Nothing replaces them; they end with their owner, none for values that live
// for ever.
//
//   ValueTween::To(this, [this] { return m_glow; }, [this](float glow) { SetGlow(glow); }, 1, 0.5f);
#pragma once

#include <functional>

#include "engine/base/Math.h"
#include "fx/tweens/Tween.h"

namespace game::ValueTween {

Tween To(Component* owner, std::function<float()> getter, std::function<void(float)> setter, float target,
         float duration, TweenMode mode = TweenMode::Normal);
Tween To(Component* owner, std::function<Vec3()> getter, std::function<void(Vec3)> setter, Vec3 target,
         float duration, TweenMode mode = TweenMode::Normal);

}  // namespace game::ValueTween
