/*
 * Turns a request to play a timeline into a running director and makes sure that its end is
 * reported. The request travels as one Playing: LoadAndPlay fetches the timeline if no registered
 * director has one, StageAndPlay makes the process and waits for it, and Begin picks the director,
 * lets the process set it up and starts it. A failure caught in StageAndPlay goes to Abandon,
 * while a started play is finished by the handler that CallOnceWhenStopped adds.
 */
#include "story/timelines/TimelineManager.h"

#include "core/EventManager_.h"
#include "core/assets/AssetsManager.h"
#include "core/events/LevelLogicEvent.h"
#include "engine/timeline/Director.h"
#include "engine/timeline/SignalReceiver.h"

namespace game {

namespace {

// Over a level that stands still.
class LevelFailShow : public ATimeline {
  // Begin turns this into the director's unscaled flag, which lets the show run on at a time scale
  // of 0.
  Clock UpdateMode() const override { return Clock::UnscaledGameTime; }
};
AT_START(TimelineManager::RegisterProcess<LevelFailShow>({"LevelFail_27"}));

}  // namespace

// Passed by value into the coroutines, so it outlives the call to Play that made it. The process
// stays empty until StageAndPlay has found a timeline.
struct TimelineManager::Playing {
  std::string name;
  std::shared_ptr<Timeline> timeline;
  Callback onStart, onStop;
  TimelineArgs args;
  std::shared_ptr<ATimeline> process;
};

void TimelineManager::Play(std::string name, Callback onStart, Callback onStop, TimelineArgs args) {
  // A director registered without a timeline leads to loading the asset; Begin still finds that
  // director by name and gives it the loaded timeline.
  if (const Director* director = RegisteredDirector(name); director && director->timeline)
    return Play(director->timeline, std::move(name), std::move(onStart), std::move(onStop), std::move(args));
  LoadAndPlay({std::move(name), nullptr, std::move(onStart), std::move(onStop), std::move(args), nullptr});
}

void TimelineManager::Play(std::shared_ptr<Timeline> timeline, Callback onStart, Callback onStop,
                           TimelineArgs args) {
  Play(timeline, timeline ? timeline->Name() : "", std::move(onStart), std::move(onStop), std::move(args));
}

void TimelineManager::Play(std::shared_ptr<Timeline> timeline, std::string timelineName, Callback onStart,
                           Callback onStop, TimelineArgs args) {
  StageAndPlay({std::move(timelineName), std::move(timeline), std::move(onStart), std::move(onStop),
                std::move(args), nullptr});
}

Task<> TimelineManager::LoadAndPlay(Playing play) {
  play.timeline = co_await AssetsManager::Instance().GetAssetFromCacheAsync<Timeline>(play.name);
  co_await StageAndPlay(std::move(play));
}

Task<> TimelineManager::StageAndPlay(Playing play) {
  try {
    if (!play.timeline) throw std::runtime_error("there is no such timeline");
    play.process = getTimelineProcess(play.name);
    // The scene may change during this wait. Begin looks up the director afterwards and so gets
    // the one registered by then.
    co_await play.process->SetStageProperty(play.args);
    Instance().Begin(play);
  } catch (const std::exception& error) {
    Log::Error("[Timeline] '{0}' can't be played: {1}", play.name, error.what());
    Abandon(play);
  }
}

// Whoever waits for the timeline must get on without it.
void TimelineManager::Abandon(const Playing& play) {
  // LevelLogicReceiver sends these same events on signals of a timeline. With no timeline running
  // they are sent from here, in the same order.
  if (play.name.starts_with("LevelSwitch_")) {
    auto& events = EventManager_::Instance();
    events.DispatchEvent<LevelLogicEvent::NextStageClear>();
    events.DispatchEvent<LevelLogicEvent::PreStageInit>();
    events.DispatchEvent<LevelLogicEvent::NextStageInit>();
  }
  if (play.onStop) play.onStop(nullptr);
}

void TimelineManager::Begin(const Playing& play) {
  Director* registered = RegisteredDirector(play.name);
  if (registered) registered->Stop();  // an earlier play of it ends first
  Director& director = registered ? *registered : *GetTimeline(play.timeline);
  director.timeline = play.timeline;
  director.unscaled = play.process->UpdateMode() == ATimeline::Clock::UnscaledGameTime;
  try {
    play.process->Set(director, play.args);
    director.Play();
    // Without this check the play would be listed as running, and onStop would wait for a stop
    // that need not come.
    if (director.GetState() == Director::State::Stopped)
      throw std::runtime_error("its director is switched off");
  } catch (...) {
    if (!registered) Destroy(&director.Owner());
    throw;
  }
  // The handler is added after the last throw above, so that a failed play, which Abandon reports,
  // isn't reported again at a later stop. It comes before onStart, so a callback that stops the
  // director at once still gets its onStop.
  m_playingTimeline.emplace_back(&director);
  CallOnceWhenStopped(director, play, !registered);
  if (play.onStart) play.onStart(&director);
}

void TimelineManager::CallOnceWhenStopped(Director& director, const Playing& play, bool isOwn) {
  // A handler that could remove itself would own itself, and outlive a director that never stops.
  const auto pending = std::make_shared<std::optional<Playing>>(play);
  // Handlers stay on the director, so a registered one played twice has two. The first empties its
  // pending at the first stop and returns early at the second, where the other one acts.
  director.stopped.Add([this, pending, isOwn](Director& stopped) {
    const std::optional<Playing> ended = std::exchange(*pending, std::nullopt);
    if (!ended) return;
    std::erase(m_playingTimeline, &stopped);
    if (isOwn) Destroy(&stopped.Owner());
    if (ended->onStop) ended->onStop(&stopped);
    ended->process->OnCompleted();
  });
}

void TimelineManager::StopAll() {
  // The list is taken out first, because stopping a director runs the handler that erases from
  // m_playingTimeline, which would upset the loop. A play begun by an onStop callback lands in the
  // new list and goes on.
  const std::vector<Ref<Director>> playing = std::exchange(m_playingTimeline, {});
  for (auto director = playing.rbegin(); director != playing.rend(); ++director)
    if (*director) (*director)->Stop();
}

Director* TimelineManager::GetTimeline(std::shared_ptr<Timeline> timeline) {
  if (!timeline) return nullptr;
  Director& director = SceneObject::Create(Owner().Name(), &GetTransform()).Add<Director>();
  director.timeline = std::move(timeline);
  return &director;
}

std::shared_ptr<ATimeline> TimelineManager::getTimelineProcess(const std::string& name) {
  const auto found = Processes().find(name);
  return found == Processes().end() ? std::make_shared<ATimeline>() : found->second();
}

std::map<std::string, std::shared_ptr<ATimeline> (*)()>& TimelineManager::Processes() {
  // Made on first use, so RegisterProcess can fill it whatever the order in which the program's
  // files are initialised.
  static std::map<std::string, std::shared_ptr<ATimeline> (*)()> processes;
  return processes;
}

// What scenes register

Director* TimelineManager::RegisteredDirector(const std::string& name) const {
  const auto found = m_directorRegistry.find(name);
  return found == m_directorRegistry.end() ? nullptr : found->second.Get();
}

bool TimelineManager::IsRegisterTimeline(const std::string& name) const { return RegisteredDirector(name); }

void TimelineManager::RegistryDirector(const std::string& timelineName, Director* director) {
  // An existing entry is left alone, so a name has to be unregistered before another director can
  // take it.
  if (!m_directorRegistry.emplace(timelineName, director).second) Log::Info("{0} 已被注册！", timelineName);
}

void TimelineManager::UnRegistryDirector(const std::string& timelineName) {
  m_directorRegistry.erase(timelineName);
}

void TimelineManager::RegistryBindingInfo(const std::string& timelineName, const std::string& name,
                                          Object* bindingObject) {
  if (!m_bindingRegistry[timelineName].emplace(name, bindingObject).second) Log::Info("{0} 已被注册!", name);
}

void TimelineManager::UnRegistryBindingInfo(const std::string& timelineName, const std::string& name) {
  m_bindingRegistry[timelineName].erase(name);
}

void TimelineManager::SetBinding(Director& director, const std::string& trackName, Object* object) {
  director.Bind(trackName, object);
}

void TimelineManager::SetBindingFromRegistry(Director& director) const {
  // Goes by the timeline's own name, which may differ from the name given to Play. The director
  // must have its timeline by now, or nothing is bound.
  const auto found =
      director.timeline ? m_bindingRegistry.find(director.timeline->Name()) : m_bindingRegistry.end();
  if (found == m_bindingRegistry.end()) return;
  for (const auto& [track, object] : found->second) SetBinding(director, track, object);
}

std::shared_ptr<SignalAsset> TimelineManager::GetSignalAsset(const std::string& name) {
  const auto [place, isNew] = m_signalAssets.try_emplace(name);
  // The null entry goes in before the lookup, so a signal that wasn't found isn't looked for
  // again. The name Go would be looked up as TimelineSignal/Go.signal.
  if (isNew)
    place->second =
        AssetsManager::Instance().GetAssetFromCache<SignalAsset>(Format("TimelineSignal/{0}.signal", name));
  return place->second;
}

}  // namespace game
