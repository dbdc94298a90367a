#pragma once

#include "core/Game.h"

namespace game {

// Base of the typed events that are sent without data: their record only names them. The events are in
// core/events/. "One answers" or "one listens" there: with AddUniqueEventListener and DispatchUniqueEvent.
struct Signal {};

}  // namespace game
