// Plays cut-scenes by name:
//
//   TimelineManager::Instance().Play("Elite01", nullptr, [](Director*) { ... }, {&enemy});
//
// The timeline is that of the director which the scene has registered under the name, or else the asset with
// that address. The name also chooses the show that binds its tracks.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/TMonoSingleton.h"
#include "engine/base/Delegate.h"
#include "story/timelines/ATimeline.h"

namespace game {

class TimelineManager : public TMonoSingleton<TimelineManager> {
 public:
  using Callback = Delegate<void(Director*)>;

  void Init() {}

  // Each callback runs once, and may be none. A timeline that can't be played is logged and only stops,
  // without a director; a switch of stages sends its three events before that.
  void Play(std::string name, Callback onStart, Callback onStop, TimelineArgs args = {});
  void Play(std::shared_ptr<Timeline> timeline, Callback onStart, Callback onStop, TimelineArgs args = {});
  void Play(std::shared_ptr<Timeline> timeline, std::string timelineName, Callback onStart, Callback onStop,
            TimelineArgs args = {});
  // The newest first. One that is still being loaded begins afterwards.
  void StopAll();

  // What scenes register; the first of a name stays.
  bool IsRegisterTimeline(const std::string& name) const;
  void RegistryDirector(const std::string& timelineName, Director* director);
  void UnRegistryDirector(const std::string& timelineName);
  void RegistryBindingInfo(const std::string& timelineName, const std::string& name, Object* bindingObject);
  void UnRegistryBindingInfo(const std::string& timelineName, const std::string& name);

  // All tracks of that name.
  static void SetBinding(Director& director, const std::string& trackName, Object* object);
  void SetBindingFromRegistry(Director& director) const;

  // None when it wasn't loaded when first asked for.
  std::shared_ptr<SignalAsset> GetSignalAsset(const std::string& name);
  // For one play of the timeline. Without a process of its own it runs in the game's time, and nothing is
  // bound.
  static std::shared_ptr<ATimeline> getTimelineProcess(const std::string& name);
  // AT_START(TimelineManager::RegisterProcess<TreemanShow>({"Timeline_TreemanShow2"}));
  template <class T>
  static bool RegisterProcess(std::initializer_list<std::string> timelines) {
    for (const std::string& name : timelines)
      Processes()[name] = []() -> std::shared_ptr<ATimeline> { return std::make_shared<T>(); };
    return true;
  }
  // A new director; none for none.
  Director* GetTimeline(std::shared_ptr<Timeline> timeline);

 private:
  struct Playing;
  static std::map<std::string, std::shared_ptr<ATimeline> (*)()>& Processes();
  static Task<> LoadAndPlay(Playing play);
  static Task<> StageAndPlay(Playing play);
  void Begin(const Playing& play);
  void CallOnceWhenStopped(Director& director, const Playing& play, bool isOwn);
  static void Abandon(const Playing& play);
  Director* RegisteredDirector(const std::string& name) const;

  std::vector<Ref<Director>> m_playingTimeline;
  std::map<std::string, std::shared_ptr<SignalAsset>> m_signalAssets;
  std::map<std::string, std::map<std::string, Ref<Object>>> m_bindingRegistry;
  std::map<std::string, Ref<Director>> m_directorRegistry;
};

}  // namespace game
