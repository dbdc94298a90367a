/*
 * Plays the splash pictures in turn, each growing and fading for its own duration, then calls back
 * and switches its object off.
 */
#include "startup/screens/SplashView.h"

#include "engine/interface/Image.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Wait.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/UITweenExtension.h"

namespace game {

REGISTER_CLASS(SplashView)

Routine SplashView::ShowAll() {
  Image& content = *GetTransform().Find("Content")->GetComponent<Image>();
  for (const SplashInfo& splash : m_splashInfo) {
    for (int frame = 0; frame < 2; ++frame) co_await NextFrame();
    content.SetSprite(splash.Sprite);
    // The picture before has left the shared image faded and enlarged.
    content.SetAlpha(1);
    content.GetTransform().SetLocalScale(Vec3::One());
    DoAlpha(content, 0, splash.Duration).SetCustomCurve("Splash");
    // Awaiting the growth covers the fade too, as both last equally long.
    co_await DoScale(content.GetTransform(), Vec3::One() * m_zoomFactor, splash.Duration, TweenMode::Smooth);
  }
  if (m_callback) m_callback();
  Owner().SetActive(false);
}

}  // namespace game
