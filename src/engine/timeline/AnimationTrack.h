// Moves the object that it is bound to, in place of what its animator does meanwhile.
#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/timeline/Timeline.h"

namespace engine {

class AnimationTrackClip : public TimelineClip {
 public:
  AnimationClip animation;  // a looping one goes on until the clip's end
  float speed = 1;
  FIELDS_EXTENDING(AnimationTrackClip, TimelineClip, animation, speed)
};

// Its clips are AnimationTrackClips. Between them and after the last one, the object keeps the pose that the
// clip before left it in.
class AnimationTrack : public TimelineTrack {
 public:
  // Places and turns of the object itself count from where it stands when the timeline begins.
  bool relative = false;
  FIELDS_EXTENDING(AnimationTrack, TimelineTrack, relative)

  std::shared_ptr<TrackMixer> MakeMixer(Director& director, Object* bound) override;
};

// The object that it is bound to is active exactly while a clip plays.
class ActivationTrack : public TimelineTrack {
 public:
  std::shared_ptr<TrackMixer> MakeMixer(Director& director, Object* bound) override;
};

}  // namespace engine
