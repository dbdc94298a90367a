// Buttons of the menus.
#pragma once

#include <string>

#include "core/Signal.h"

namespace game {

namespace UIEvent {

struct ButtonClick {
  std::string btnName;
};
struct OnClickMainScenePanelButton {
  std::string button_name;
};
struct ClickMainMenuFunctionButton {
  std::string FunctionName;
};
struct PortraitClick {
  int index = 0;
};
struct RefreshReadAllBtn : Signal {};

}  // namespace UIEvent

}  // namespace game
