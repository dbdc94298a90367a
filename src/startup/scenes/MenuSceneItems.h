// The steps of the scenes that are no levels.
#pragma once

#include "core/Hold.h"
#include "startup/scenes/ASceneProcessItem.h"
#include "ui/IUIView.h"

namespace game {

// The title.
class MainSceneProcessItem : public ASceneProcessItem {
 public:
  explicit MainSceneProcessItem(SceneResources resources)
      : ASceneProcessItem(SceneIndex::MainScene, "MainScene", std::move(resources)) {}
  Routine Exit_BeforeLoadingPanel() override;
  Routine Enter_BeforeShowScene() override;
  Routine Enter_AfterShowScene() override;
};

// The globe.
class LevelSelectingSceneProcessItem : public ASceneProcessItem {
 public:
  explicit LevelSelectingSceneProcessItem(SceneResources resources)
      : ASceneProcessItem(SceneIndex::LevelSelecting, "scene_select", std::move(resources)) {}
  Routine Exit_AfterLoadingPanel() override;
  // Must run on the same object as Enter_AfterShowScene, since m_lesson passes from one to the
  // other.
  Routine Enter_BeforeShowScene() override;
  Routine Enter_AfterShowScene() override;

 private:
  Hold m_lesson;  // on the pointer, until the lesson that is due begins
};

// The cut-scene before the first lesson.
class FirstEnterGameSceneProcessItem : public ASceneProcessItem {
 public:
  explicit FirstEnterGameSceneProcessItem(SceneResources resources)
      : ASceneProcessItem(SceneIndex::Other, "scene_yuzhou", std::move(resources)) {}
  Routine Exit_AfterLoadingPanel() override;
  Routine Enter_BeforeShowScene() override;
};

// The ending. It adds no exit step of its own; entering it records that it was viewed.
class EndingSceneProcessItem : public ASceneProcessItem {
 public:
  explicit EndingSceneProcessItem(SceneResources resources)
      : ASceneProcessItem(SceneIndex::Other, "Scene_End", std::move(resources)) {}
  Routine Enter_AfterShowScene() override;
};

// A cut-scene of the story.
class TimelineProcessItem : public ASceneProcessItem {
 public:
  // One class serves several scenes, so the name comes from the caller: "Timeline5" with index 1
  // plays the second timeline of that scene.
  TimelineProcessItem(SceneResources resources, std::string sceneName, int timelineIndex)
      : ASceneProcessItem(SceneIndex::Other, std::move(sceneName), std::move(resources)),
        _timelineIndex(timelineIndex) {}
  // Uses no field of the item, so another instance than the one that entered can do it.
  Routine Exit_BeforeLoadingPanel() override;
  Routine Enter_BeforeShowScene() override;
  Routine Enter_AfterShowScene() override;

 private:
  // Position in the scene's timelineList; outside of it nothing plays and the level selection
  // follows.
  int _timelineIndex;
  // Set before the scene is shown and closed after; the two steps need the same object.
  OpenedView waitView;
};

}  // namespace game
