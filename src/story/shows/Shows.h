// The kinds of cut-scenes, and which timelines are of which kind.
#pragma once

#include <memory>
#include <string>

#include "story/timelines/ATimeline.h"

namespace game {

// For one play of the timeline. One that has no show of its own runs in the game's time and has nothing
// bound.
std::shared_ptr<ATimeline> ShowOf(const std::string& timelineName);

}  // namespace game
