// What a director plays: tracks with clips. The game adds its own kinds of both.
//
//   class ShakeClip : public TimelineClip {           // what is written in the file
//    public:
//     float strength = 1;
//     FIELDS_EXTENDING(ShakeClip, TimelineClip, strength)
//     std::shared_ptr<ClipBehaviour> MakeBehaviour(Director&) override { return
//     std::make_shared<Shake>(strength); }
//   };
//   REGISTER_VARIANT(TimelineClip, ShakeClip)
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Curve.h"
#include "engine/scene/Object.h"

namespace engine {

class Director;

// What a clip does while a director plays it. Each play makes new ones. Any operation may pause or stop the
// director or make it jump.
class ClipBehaviour {
 public:
  virtual ~ClipBehaviour() = default;
  virtual void OnCreate() {}
  // When all behaviours of the timeline are there.
  virtual void OnGraphStart() {}
  // The play head enters the clip, or goes on inside it after a pause.
  virtual void OnPlay() {}
  // Before anything moves in this frame, and when it is this clip's turn.
  virtual void OnPrepareFrame() {}
  virtual void OnFrame(Object* /*bound*/) {}
  // The play head has left the clip: LocalTime is above Duration then. Or the director pauses or stops inside
  // it.
  virtual void OnPause() {}
  virtual void OnGraphStop() {}
  virtual void OnDestroy() {}

  // The fields that the clip's curves may drive: &TypeOf<TheBehaviour>().
  virtual const TypeInfo* Fields() const { return nullptr; }

  Director& GetDirector() const { return *m_director; }
  double LocalTime() const { return m_localTime; }
  double Duration() const { return m_duration; }
  // 0..1: how much of it counts where clips blend into each other; 0 outside the clip.
  float Weight() const { return m_weight; }

 private:
  friend class TimelineGraph;
  Director* m_director = nullptr;
  double m_localTime = 0, m_duration = 0;
  float m_weight = 0;
};

class TimelineClip {
 public:
  virtual ~TimelineClip() = default;
  double start = 0, duration = 1;  // in seconds
  float easeIn = 0, easeOut = 0;   // seconds to come and go; clips that overlap blend over all of the overlap
  OrderedMap<std::string, Curve> curves;  // fields of the behaviour over the clip's time
  VARIANTS(TimelineClip)
  FIELDS(TimelineClip, start, duration, easeIn, easeOut, curves)

  double End() const { return start + duration; }
  virtual std::shared_ptr<ClipBehaviour> MakeBehaviour(Director& director);
};

// One frame of a track.
struct TrackFrame {
  Director& director;
  Object* bound;                                             // what the track is bound to, or none
  const std::vector<std::shared_ptr<ClipBehaviour>>& clips;  // all of them, in order; see their weights
  double time;                                               // of the play head
};

// What a track does with all its clips together, after they have had their turn.
class TrackMixer {
 public:
  virtual ~TrackMixer() = default;
  virtual void OnFrame(const TrackFrame& frame) = 0;
  virtual void OnDestroy() {}
};

class TimelineTrack {
 public:
  virtual ~TimelineTrack() = default;
  std::string name;  // directors bind objects to it
  std::vector<std::shared_ptr<TimelineClip>> clips;
  VARIANTS(TimelineTrack)
  FIELDS(TimelineTrack, name, clips)

  // Called before the clips' behaviours are made; none for a track whose clips act by themselves.
  virtual std::shared_ptr<TrackMixer> MakeMixer(Director& director, Object* bound);
  // The play head has come from one moment to the other by playing, not by a jump. The second one counts.
  virtual void OnPassed(Director& /*director*/, Object* /*bound*/, double /*from*/, double /*to*/) const {}
  virtual double End() const;
};

class Timeline : public DataAsset {
 public:
  double duration = 0;  // 0: up to the end of the last clip or signal
  std::vector<std::shared_ptr<TimelineTrack>> tracks;
  FIELDS(Timeline, duration, tracks)

  double Duration() const;
};

}  // namespace engine
