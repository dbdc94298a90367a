// Clips by which a timeline steers time: its own, or the game's.
#include "story/timelines/PlayableBehaviourBase.h"

namespace game {

PLAIN_TRACK(TimeMachineTrack)

// What lies beside it is played twice.
struct TimeLoopAsset : TimelineClip {
  bool IsLoop = true;
  FIELDS_EXTENDING(TimeLoopAsset, TimelineClip, IsLoop)
  std::shared_ptr<ClipBehaviour> MakeBehaviour(Director& director) override;
};

class TimeLoopBehaviour : public ClipBehaviour {
 public:
  TimeLoopBehaviour(const TimeLoopAsset& asset, Director&) : IsLoop(asset.IsLoop), m_start(asset.start) {}
  void OnPause() override {
    if (HasRunOut(*this) && std::exchange(IsLoop, false)) GetDirector().SetTime(m_start);
  }

 private:
  bool IsLoop;
  double m_start;
};
CLIP_BEHAVIOUR(TimeLoopAsset, TimeLoopBehaviour)

// At its end the timeline waits until somebody lets it go on.
struct TimePauseAsset : TimelineClip {
  std::shared_ptr<ClipBehaviour> MakeBehaviour(Director& director) override;
};

class TimePauseBehaviour : public ClipBehaviour {
 public:
  TimePauseBehaviour(const TimePauseAsset&, Director&) {}
  void OnPause() override {
    if (HasRunOut(*this)) GetDirector().Pause();
  }
};
CLIP_BEHAVIOUR(TimePauseAsset, TimePauseBehaviour)

// The game runs at this speed meanwhile, even when it is paused: timelines have their turn after TimeManager.
struct TimeScaleAsset : TimelineClip {
  float Scale = 1;
  FIELDS_EXTENDING(TimeScaleAsset, TimelineClip, Scale)
  std::shared_ptr<ClipBehaviour> MakeBehaviour(Director& director) override;
};

class TimeScaleBehaviour : public ClipBehaviour {
 public:
  TimeScaleBehaviour(const TimeScaleAsset& asset, Director&) : Scale(asset.Scale) {}
  void OnFrame(Object*) override { Time::SetScale(Scale); }
  void OnPause() override { Time::SetScale(1); }
  void OnGraphStop() override { Time::SetScale(1); }

 private:
  float Scale;
};
CLIP_BEHAVIOUR(TimeScaleAsset, TimeScaleBehaviour)

}  // namespace game
