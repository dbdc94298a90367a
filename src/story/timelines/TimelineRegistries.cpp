// What a scene offers to TimelineManager for as long as it stands.
#include "engine/timeline/Director.h"
#include "story/timelines/TimelineManager.h"

namespace game {

// Directors of the scene that play timelines of these names.
class TimelineDirectorRegistry : public Component {
 public:
  struct DirectorInfo {
    std::string playableAsset;
    Ref<Director> director;
    FIELDS(DirectorInfo, playableAsset, director)
  };
  std::vector<DirectorInfo> directorInfos;
  FIELDS(TimelineDirectorRegistry, directorInfos)

  void OnCreate() override {
    std::erase_if(directorInfos,
                  [](const DirectorInfo& info) { return info.playableAsset.empty() || !info.director; });
    for (const DirectorInfo& info : directorInfos)
      TimelineManager::Instance().RegistryDirector(info.playableAsset, info.director);
  }
  void OnDestroy() override {
    if (!TimelineManager::Exists()) return;
    for (const DirectorInfo& info : directorInfos)
      TimelineManager::Instance().UnRegistryDirector(info.playableAsset);
  }
};
REGISTER_CLASS(TimelineDirectorRegistry)

// Objects of the scene that the tracks of a timeline act on.
class TimelineBindingRegistry : public Component {
 public:
  struct BindingInfo {
    std::string BindingName;
    Ref<Object> BindingObject;
    FIELDS(BindingInfo, BindingName, BindingObject)
  };
  std::string playableAsset;
  std::vector<BindingInfo> bindingInfos;
  FIELDS(TimelineBindingRegistry, playableAsset, bindingInfos)

  void OnCreate() override {
    for (const BindingInfo& info : bindingInfos)
      TimelineManager::Instance().RegistryBindingInfo(playableAsset, info.BindingName, info.BindingObject);
  }
  void OnDestroy() override {
    if (!TimelineManager::Exists()) return;
    for (const BindingInfo& info : bindingInfos)
      TimelineManager::Instance().UnRegistryBindingInfo(playableAsset, info.BindingName);
  }
};
REGISTER_CLASS(TimelineBindingRegistry)

}  // namespace game
