// A kind of cut-scene: what has to be done around the playing of its timeline.
#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/scene/Object.h"
#include "engine/scene/Task.h"

namespace game {

// Who takes part. Each kind says what it expects.
using TimelineArgs = std::vector<Ref<Object>>;

class ATimeline {
 public:
  enum class Clock { GameTime, UnscaledGameTime };

  virtual ~ATimeline() = default;
  virtual Clock UpdateMode() const { return Clock::GameTime; }
  // Builds the stage.
  virtual Task<> SetStageProperty(TimelineArgs /*data*/) { co_return; }
  // Binds the tracks.
  virtual void Set(Director& /*director*/, const TimelineArgs& /*data*/) {}
  virtual void OnCompleted() {}
};

}  // namespace game
