// Downloads of new content.
#pragma once

#include "core/Signal.h"

namespace game {

namespace HotfixEvent {

struct BeginDownload : Signal {};
struct CompletedDownload {
  bool isSuccess = false;
};

}  // namespace HotfixEvent

}  // namespace game
