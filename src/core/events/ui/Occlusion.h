// The shade in corners, which some views switch off.
#pragma once

#include "core/Signal.h"

namespace game {

namespace UIEvent {

struct HideAO : Signal {};
struct ShowAO : Signal {};

}  // namespace UIEvent

}  // namespace game
