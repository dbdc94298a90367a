/*
 * Gives the plain kinds of clip and track their defaults, and works out how long a timeline lasts.
 */
#include "engine/timeline/Timeline.h"

namespace engine {

REGISTER_ASSET(Timeline)
REGISTER_VARIANT(TimelineTrack, TimelineTrack)
REGISTER_VARIANT(TimelineClip, TimelineClip)

std::shared_ptr<ClipBehaviour> TimelineClip::MakeBehaviour(Director&) {
  // Does nothing itself, but carries the time and weight that a mixer reads.
  return std::make_shared<ClipBehaviour>();
}

std::shared_ptr<TrackMixer> TimelineTrack::MakeMixer(Director&, Object*) { return nullptr; }

double TimelineTrack::End() const {
  double end = 0;
  for (const auto& clip : clips) end = std::max(end, clip->End());
  return end;
}

double Timeline::Duration() const {
  // A set duration wins, even over longer tracks.
  if (duration > 0) return duration;
  double end = 0;
  for (const auto& track : tracks) end = std::max(end, track->End());
  return end;
}

}  // namespace engine
