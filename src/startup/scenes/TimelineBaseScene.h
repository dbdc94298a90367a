#pragma once

#include <string>
#include <vector>

#include "core/TMonoSingleton.h"
#include "engine/timeline/Director.h"

namespace game {

// Of the story's cut-scenes: plays one of the scene's timelines and goes on to the level selection.
class TimelineBaseScene : public TSceneSingleton<TimelineBaseScene> {
 public:
  std::vector<Ref<Director>> timelineList;
  FIELDS(TimelineBaseScene, timelineList)

  void Init(int index, std::string sceneName);
  void Clear();

 private:
  void Skip();
  void OnStopped(Director& director);
  void EnterNextScene(bool isSkipOpening);

  Ref<Director> openingTimeline;  // the one that plays
  bool isEnter = false;           // on the way to the next scene
  std::string m_sceneName;
  int m_index = 0;
};

// Each scene has its own.
class Timeline1Scene : public TimelineBaseScene {};
class Timeline2Scene : public TimelineBaseScene {};
class Timeline3Scene : public TimelineBaseScene {};
class Timeline4Scene : public TimelineBaseScene {};
class Timeline5Scene : public TimelineBaseScene {};

}  // namespace game
