/*
 * Runs one play of a timeline, from making the behaviours to destroying them. The constructor
 * builds tracks, mixers and behaviours, and Start announces them. After that MoveHead works out
 * times and weights and pauses the clips left behind, EnterClips starts those reached, and
 * ShowFrame lets them act. Two flags per clip keep the calls paired: where the head is, and
 * whether the behaviour has been told. Once the graph has ended, the loops over clips and tracks
 * break off, except those in End itself.
 */
#include "engine/timeline/TimelineGraph.h"

#include "engine/scene/Guarded.h"
#include "engine/timeline/Director.h"

namespace engine {

TimelineGraph::TimelineGraph(Director& director, std::shared_ptr<Timeline> timeline)
    : m_director(director), m_timeline(std::move(timeline)) {
  for (const auto& source : m_timeline->tracks) {
    if (!source) continue;
    Track& track = m_tracks.emplace_back();
    track.source = source;
    Call("MakeMixer", [&] { track.mixer = source->MakeMixer(m_director, BoundTo(track)); });
    AddClips(track);
  }
}

void TimelineGraph::AddClips(Track& track) {
  for (const auto& source : track.source->clips) {
    std::shared_ptr<ClipBehaviour> behaviour;
    if (source) Call("MakeBehaviour", [&] { behaviour = source->MakeBehaviour(m_director); });
    // Clips without a behaviour are left out of the track altogether.
    if (!behaviour) continue;
    // Set only after the behaviour is made, so its constructor can't use the director or the
    // duration yet; OnCreate can.
    behaviour->m_director = &m_director;
    behaviour->m_duration = source->duration;
    track.behaviours.push_back(behaviour);
    Clip& clip = track.clips.emplace_back(Clip{source, behaviour, source->easeIn, source->easeOut, {}});
    FindCurves(clip);
  }
  BlendOverlaps(track);
}

void TimelineGraph::BlendOverlaps(Track& track) {
  for (Clip& earlier : track.clips)
    for (Clip& later : track.clips) {
      // Clips from 0 to 3 and from 2 to 5 both get an ease of 1 second. At 2.25 they weigh 0.75
      // and 0.25, which adds up to 1. A clip that lies within another, or starts together with it,
      // keeps its own eases.
      const double overlap = earlier.source->End() - later.source->start;
      if (overlap <= 0 || later.source->start <= earlier.source->start ||
          later.source->End() < earlier.source->End())
        continue;
      earlier.easeOut = later.easeIn = overlap;
    }
}

void TimelineGraph::FindCurves(Clip& clip) {
  const TypeInfo* type = clip.behaviour->Fields();
  if (!type) return;
  // Gives the start of the whole object, whatever its class, because the field is located from
  // there and not from the base class part.
  void* place = dynamic_cast<void*>(clip.behaviour.get());
  for (const auto& [name, curve] : clip.source->curves) {
    const FieldInfo* field = type->FindField(name);
    if (field && field->type().kind == TypeKind::Float)
      clip.curves.emplace_back(&curve, static_cast<float*>(field->In(place)));
  }
}

Object* TimelineGraph::BoundTo(const Track& track) const { return m_director.BoundTo(track.source->name); }

template <class Operation>
bool TimelineGraph::Call(const char* name, Operation&& operation) {
  // The answer tells only whether the graph still runs, not how the operation went.
  detail::Guarded(m_director, name, operation);
  return !m_ended;
}

template <class Visit>
void TimelineGraph::ForEachClip(Visit&& visit) {
  for (Track& track : m_tracks)
    for (Clip& clip : track.clips)
      if (!visit(clip)) return;
}

void TimelineGraph::Start() {
  // Runs through all clips before the first OnGraphStart, so there each behaviour can count on the
  // others having been created.
  ForEachClip([&](Clip& clip) { return Call("OnCreate", [&] { clip.behaviour->OnCreate(); }); });
  if (m_ended) return;
  ForEachClip([&](Clip& clip) { return Call("OnGraphStart", [&] { clip.behaviour->OnGraphStart(); }); });
}

void TimelineGraph::Pass(double from, double to) {
  for (const Track& track : m_tracks)
    if (!Call("OnPassed", [&] { track.source->OnPassed(m_director, BoundTo(track), from, to); })) return;
}

void TimelineGraph::MoveHeadIn(Clip& clip, double time) {
  ClipBehaviour& behaviour = *clip.behaviour;
  const TimelineClip& source = *clip.source;
  const double localTime = time - source.start;
  // The start belongs to the clip and the end doesn't, so where two clips meet the head is only in
  // the second.
  const bool wasInside = std::exchange(clip.inside, localTime >= 0 && time < source.End());
  behaviour.m_weight = 0;
  if (clip.inside) {
    behaviour.m_localTime = localTime;
    const double come = clip.easeIn > 0 ? localTime / clip.easeIn : 1;
    const double go = clip.easeOut > 0 ? (source.End() - time) / clip.easeOut : 1;
    // The smaller ramp wins. With easeIn 0.5, a clip 0.1 seconds old weighs 0.2 if its end is far
    // off.
    behaviour.m_weight = static_cast<float>(std::min({1.0, come, go}));
  } else if (wasInside && localTime > 0) {
    // Clips tell by this that they have come to their end, even when the head stands exactly on it.
    behaviour.m_localTime = std::max(localTime, std::nextafter(source.duration, INFINITY));
  }
}

void TimelineGraph::MoveHead(double time) {
  m_time = time;
  // All times and weights are set before the first OnPause, so a callback sees the whole timeline
  // at the new place. This round calls no behaviour and so can't end the graph.
  ForEachClip([&](Clip& clip) { return MoveHeadIn(clip, time), true; });
  ForEachClip([&](Clip& clip) {
    // The flag is cleared before the call, so if OnPause ends the graph, End doesn't pause this
    // clip again.
    if (clip.inside || !std::exchange(clip.playing, false)) return true;
    return Call("OnPause", [&] { clip.behaviour->OnPause(); });
  });
}

void TimelineGraph::EnterClips() {
  ForEachClip([&](Clip& clip) {
    // Set before the call: a behaviour that stops the director from OnPlay still gets its OnPause.
    if (!clip.inside || std::exchange(clip.playing, true)) return true;
    return Call("OnPlay", [&] { clip.behaviour->OnPlay(); });
  });
}

void TimelineGraph::ShowFrame() {
  ForEachClip([&](Clip& clip) {
    if (!clip.playing) return true;
    // Curves are written first, so OnPrepareFrame and OnFrame both see the values of this frame.
    for (const auto& [curve, field] : clip.curves)
      *field = curve->Evaluate(static_cast<float>(clip.behaviour->LocalTime()));
    return Call("OnPrepareFrame", [&] { clip.behaviour->OnPrepareFrame(); });
  });
  for (Track& track : m_tracks) {
    for (Clip& clip : track.clips) {
      if (m_ended) return;
      if (clip.playing) Call("OnFrame", [&] { clip.behaviour->OnFrame(BoundTo(track)); });
    }
    if (m_ended) return;
    // The mixer follows its track's clips and runs even when none is playing. The animation track
    // needs this to hold its pose, and the camera track to let go of the camera.
    if (track.mixer)
      Call("OnFrame", [&] { track.mixer->OnFrame({m_director, BoundTo(track), track.behaviours, m_time}); });
  }
}

void TimelineGraph::Pause() {
  ForEachClip([&](Clip& clip) {
    // Leaves the head's place in the clip alone, which is how EnterClips can start it again later.
    if (!std::exchange(clip.playing, false)) return true;
    return Call("OnPause", [&] { clip.behaviour->OnPause(); });
  });
}

void TimelineGraph::End() {
  // Set first, so an End from within a callback returns at once and a loop that was under way
  // stops.
  if (std::exchange(m_ended, true)) return;
  const auto call = [&](const char* name, void (ClipBehaviour::*operation)()) {
    ForEachClip([&](Clip& clip) {
      // Only clips still playing are paused; the other two operations go to every clip. The result
      // of Call is ignored, as it is false from here on and the clean-up must reach all clips.
      if (operation != &ClipBehaviour::OnPause || std::exchange(clip.playing, false))
        Call(name, [&] { (clip.behaviour.get()->*operation)(); });
      return true;
    });
  };
  call("OnPause", &ClipBehaviour::OnPause);
  call("OnGraphStop", &ClipBehaviour::OnGraphStop);
  call("OnDestroy", &ClipBehaviour::OnDestroy);
  // Mixers go last, after the behaviours whose weights they read.
  for (Track& track : m_tracks)
    if (track.mixer) Call("OnDestroy", [&] { track.mixer->OnDestroy(); });
}

}  // namespace engine
