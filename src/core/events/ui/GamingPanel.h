// The bars of a level's panel come and go.
#pragma once

#include "core/Signal.h"

namespace game {

namespace UIEvent {

struct SwitchGamePanel : Signal {};
struct HideGamePanel : Signal {};
struct ShowGamePanel : Signal {};
struct FoldGamePanelTLB : Signal {};
struct UnfoldGamePanelTLB : Signal {};
struct ShowTopBar : Signal {};
struct HideTopBar : Signal {};
struct ShowRightBar : Signal {};
struct HideRightBar : Signal {};
struct ShowLeftBottomBar : Signal {};

}  // namespace UIEvent

}  // namespace game
