#pragma once

#include "core/TMonoSingleton.h"
#include "engine/scene/Operations.h"
#include "engine/timeline/Director.h"

namespace game {

// Of the scene before the first lesson: plays its timeline and goes on to the lesson.
class OpeningSceneController : public TSceneSingleton<OpeningSceneController> {
 public:
  int NextSceneIndex = 20000;
  Ref<Director> openingTimeline;
  FIELDS(OpeningSceneController, NextSceneIndex, openingTimeline)
  OPERATIONS(OpeningSceneController, OnEndOpening)

  void Init();
  void Clear();
  // The timeline has ended: its signal calls it.
  void OnEndOpening();

 private:
  void Skip();
  void EnterNextScene(bool isSkipOpening);
  bool m_isSkiped = false;
};

}  // namespace game
