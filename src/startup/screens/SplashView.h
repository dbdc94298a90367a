#pragma once

#include <memory>
#include <vector>

#include "core/Game.h"
#include "engine/base/Delegate.h"
#include "engine/interface/Sprite.h"
#include "engine/scene/Component.h"

namespace game {

struct SplashInfo {
  std::shared_ptr<engine::Sprite> Sprite;
  float Duration = 2;
  FIELDS(SplashInfo, Sprite, Duration)
};

// The pictures that the game starts with, one after another.
class SplashView : public Component {
 public:
  std::vector<SplashInfo> m_splashInfo;
  float m_zoomFactor = 1.3f;  // they grow while they fade
  FIELDS(SplashView, m_splashInfo, m_zoomFactor)

  void SetCallback(Delegate<void()> callback) { m_callback = std::move(callback); }
  // Calls back after the last one, and is gone.
  void Play() { StartRoutine(ShowAll()); }

 private:
  Routine ShowAll();
  Delegate<void()> m_callback;
};

}  // namespace game
