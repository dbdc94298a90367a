// What the game's own clips are written on: a clip's asset holds its settings, and its behaviour acts.
#pragma once

#include <limits>

#include "core/Game.h"
#include "engine/timeline/Director.h"

namespace game {

// A behaviour with a beginning and an end. A pause of the director inside the clip is an end too, and going
// on a new beginning.
class PlayableBehaviourBase : public ClipBehaviour {
 public:
  void OnPlay() final {
    if (!std::exchange(IsPlayingClip, true)) OnClipStart();
  }
  void OnPause() final {
    if (!std::exchange(IsPlayingClip, false)) return;
    OnClipEnd();
    m_leftAt = LocalTime();
  }
  void OnFrame(Object* bound) final { OnPlaying(bound); }
  // Overrides run this first.
  void OnDestroy() override {
    IsPlayingClip = false;
    OnClipEnd();
  }

 protected:
  virtual void OnClipStart() {}
  // Runs once more when the timeline ends, also for a clip that has never played.
  virtual void OnClipEnd() {}
  virtual void OnPlaying(Object* /*bound*/) {}
  // For OnClipStart: the director only goes on after a pause inside the clip.
  bool GoesOn() const { return LocalTime() >= m_leftAt; }
  float GetProgress() const { return Duration() > 0 ? static_cast<float>(LocalTime() / Duration()) : 1; }

  bool IsPlayingClip = false;

 private:
  double m_leftAt = std::numeric_limits<double>::infinity();
};

// Whether the play head has left the clip at its end, rather than the director pausing inside it.
inline bool HasRunOut(const ClipBehaviour& clip) { return clip.LocalTime() > clip.Duration(); }

// Makes a kind of clip known, and gives it its behaviour. That is made from the clip, which outlives it, and
// from the director.
#define CLIP_BEHAVIOUR(Clip, Behaviour)                                    \
  std::shared_ptr<ClipBehaviour> Clip::MakeBehaviour(Director& director) { \
    return std::make_shared<Behaviour>(*this, director);                   \
  }                                                                        \
  REGISTER_VARIANT(TimelineClip, Clip)

// A kind of track that only groups clips which act by themselves.
#define PLAIN_TRACK(Track)               \
  class Track : public TimelineTrack {}; \
  REGISTER_VARIANT(TimelineTrack, Track)

}  // namespace game
