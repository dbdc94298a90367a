// Sends a light across a masked widget.
#pragma once

#include <memory>
#include <string>

#include "core/Game.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"
#include "fx/tweens/TweenMode.h"

namespace game {

class UILightFlow : public Component {
 public:
  void StartFlow();

  std::shared_ptr<Texture> tex;
  float flowSpendTime = 1;
  Color color;
  TweenMode tweenMode = TweenMode::Smooth;
  std::string tweenModeCustomKey = "ResilienceLite";  // the curve when the mode is Custom
  FIELDS(UILightFlow, tex, flowSpendTime, color, tweenMode, tweenModeCustomKey)
};

}  // namespace game
