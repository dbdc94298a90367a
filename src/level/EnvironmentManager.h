// What surrounds the player's doings in a scene: hands taps on things of the layer "Interactive" to them.
#pragma once

#include "core/TMonoSingleton.h"
#include "engine/base/Delegate.h"

namespace game {

class EnvironmentManager : public TSceneSingleton<EnvironmentManager> {
 public:
  static inline float Gravity = 10;  // units per second squared

  Event<> OnInit, OnClear;

  void Init() { OnInit(); }
  void Clear() { OnClear(); }

  void OnFrame() override { UpdateClick(); }

 private:
  static void UpdateClick();
};

}  // namespace game
