// One play of a timeline: the behaviours made from its clips, and which of them the play head is in.
#pragma once

#include "engine/timeline/Timeline.h"

namespace engine {

class TimelineGraph {
 public:
  // Keeps the timeline, whatever the director plays later.
  TimelineGraph(Director& director, std::shared_ptr<Timeline> timeline);
  bool IsOf(const std::shared_ptr<Timeline>& timeline) const { return m_timeline == timeline; }
  double Duration() const { return m_timeline->Duration(); }

  void Start();
  // All of these end early when an operation that they call ends the graph.
  void Pass(double from, double to);
  void MoveHead(double time);  // clips that it leaves hear of it
  void EnterClips();           // those that it is in and that don't play yet
  void ShowFrame();
  void Pause();
  void End();

 private:
  struct Clip {
    std::shared_ptr<TimelineClip> source;
    std::shared_ptr<ClipBehaviour> behaviour;
    double easeIn, easeOut;
    std::vector<std::pair<const Curve*, float*>> curves;
    bool inside = false;   // the play head is in it
    bool playing = false;  // its behaviour knows
  };
  struct Track {
    std::shared_ptr<TimelineTrack> source;
    std::shared_ptr<TrackMixer> mixer;
    std::vector<Clip> clips;
    std::vector<std::shared_ptr<ClipBehaviour>> behaviours;
  };

  void AddClips(Track& track);
  static void BlendOverlaps(Track& track);
  static void FindCurves(Clip& clip);
  static void MoveHeadIn(Clip& clip, double time);
  Object* BoundTo(const Track& track) const;
  // Whether to go on: the operation hasn't ended the graph.
  template <class Operation>
  bool Call(const char* name, Operation&& operation);
  template <class Visit>
  void ForEachClip(Visit&& visit);  // until it answers false

  Director& m_director;
  std::shared_ptr<Timeline> m_timeline;
  std::vector<Track> m_tracks;
  double m_time = 0;
  bool m_ended = false;
};

}  // namespace engine
