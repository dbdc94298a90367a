/*
 * Drives one timeline graph by the clock and keeps the state of play around it. Enabled directors
 * are advanced in the world's Timelines phase: each frame passes signals, moves the head, enters
 * clips and shows the result, in that order. Callbacks may stop, pause or move the director, so
 * its methods change their state before they call out and hold the graph in a local pointer while
 * it runs.
 */
#include "engine/timeline/Director.h"

#include "engine/scene/ActiveList.h"
#include "engine/scene/Guarded.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"
#include "engine/timeline/TimelineGraph.h"

namespace engine {

REGISTER_CLASS(Director)

namespace {
ActiveList<Director> g_directors;
AT_START(World::AddPhase(World::Phase::Timelines, [] {
  g_directors.Walk([](Director& director) {
    director.Advance(static_cast<double>(director.unscaled ? Time::UnscaledDelta() : Time::Delta()));
  });
}));
AT_START(World::OnReset([] { g_directors.Clear(); }));
}  // namespace

// Casting a null pointer gives null, so no object leads to no scene object.
SceneObject* SceneObjectOf(Object* object) {
  if (const auto* component = dynamic_cast<Component*>(object)) return &component->Owner();
  return dynamic_cast<SceneObject*>(object);
}

void Director::OnEnable() { g_directors.Add(*this); }

void Director::OnDisable() {
  g_directors.Remove(*this);
  Stop();
}

Object* Director::BoundTo(const std::string& track) const {
  const Ref<Object>* found = bindings.Find(track);
  return found ? found->Get() : nullptr;
}

void Director::Tell(const Event<Director&>& event, const char* name) {
  detail::Guarded(*this, name, [&] { event(*this); });
}

void Director::MakeGraph() {
  if (m_graph && m_graph->IsOf(timeline)) return;
  if (const auto old = std::exchange(m_graph, nullptr)) old->End();
  const auto graph = std::make_shared<TimelineGraph>(*this, timeline);
  // Stored before Start, so that a clip's OnCreate can already stop this play. The local pointer
  // keeps the graph alive until Start returns.
  m_graph = graph;
  graph->Start();
}

void Director::Play() {
  if (m_state != State::Stopped && !m_graph->IsOf(timeline)) Stop();
  if (m_state == State::Paused) return Resume();
  if (m_state == State::Playing || !timeline || !IsActiveAndEnabled()) return;
  if (const auto old = std::exchange(m_graph, nullptr)) old->End();  // left by Evaluate
  m_state = State::Playing;
  // Marks the place as jumped to, so the first frame shows it before any time is added.
  SetTime(m_time);
  MakeGraph();
  // A behaviour may have stopped or paused the director while the graph was made; then no notice
  // is sent.
  if (m_state == State::Playing) Tell(played, "played");
}

void Director::Pause() {
  if (m_state != State::Playing) return;
  m_state = State::Paused;
  const auto graph = m_graph;
  graph->Pause();
  Tell(paused, "paused");
}

void Director::Resume() {
  if (m_state != State::Paused) return;
  m_state = State::Playing;
  const auto graph = m_graph;
  // Pause marked the clips as not playing but left the head inside them, so this calls OnPlay on
  // them again.
  graph->EnterClips();
}

void Director::Stop() {
  // The state and the graph are both exchanged first, so a Stop from within a callback finds
  // nothing left to do. A graph made by Evaluate alone is ended too, without a notice.
  const bool wasStopped = std::exchange(m_state, State::Stopped) == State::Stopped;
  m_time = 0;
  if (const auto graph = std::exchange(m_graph, nullptr)) graph->End();
  if (!wasStopped) Tell(stopped, "stopped");
}

void Director::SetTime(double time) {
  m_time = std::max(time, 0.0);
  m_jumped = true;
}

void Director::Evaluate() {
  if (!timeline) return;
  MakeGraph();
  const auto graph = m_graph;
  // Starting the graph may have stopped the director, which drops it.
  if (!graph) return;
  graph->MoveHead(m_time);
  graph->EnterClips();
  graph->ShowFrame();
}

void Director::Advance(double seconds) {
  if (m_state != State::Playing) return;
  const auto graph = m_graph;
  // Asked after each step, since any callback may stop, pause or jump. Comparing graphs also
  // catches a stop followed by a new play.
  const auto goesOn = [&] { return m_graph == graph && m_state == State::Playing && !m_jumped; };
  const bool jumped = std::exchange(m_jumped, false);
  // Passing excludes its start and includes its end. After a jump to 2 the range begins just below
  // 2, so a signal at 2 is sent.
  const double from =
      jumped ? std::nextafter(m_time, -1.0) : m_time;  // signals on the place itself count too
  if (!jumped) m_time += seconds;
  graph->Pass(from, m_time);
  if (goesOn()) graph->MoveHead(m_time);
  if (goesOn()) graph->EnterClips();
  if (goesOn()) graph->ShowFrame();
  if (!goesOn() || m_time < graph->Duration()) return;
  if (atEnd == AtEnd::Stop) return Stop();
  // The graph is kept, and what ran over the end is dropped. The next frame shows 0 and sends the
  // signals there.
  if (atEnd == AtEnd::Loop) return SetTime(0);
  // Holding still counts as playing. Each frame runs past the end and is set back, and a signal
  // exactly at the end isn't repeated, because the range now starts there.
  m_time = graph->Duration();
}

}  // namespace engine
