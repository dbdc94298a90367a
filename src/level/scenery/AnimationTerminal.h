// The candy stand of a stage: a candy flies off it for each that the thieves take.
#pragma once

#include <string>
#include <vector>

#include "core/Subscriptions.h"
#include "core/events/LevelLogicEvent.h"
#include "engine/animation/Animator.h"

namespace game {

// A copy of a stand, for showing it elsewhere.
class CloneTerminalModel : public Component {
 public:
  Ref<SceneObject> Model;
  std::vector<Ref<SceneObject>> Candy;

  void Destroy();
};

class AnimationTerminal : public Component {
 public:
  int Stage = 1;
  Ref<SceneObject> Model;
  std::string PlayStateName, StopStateName;  // of a candy that is taken, and of one at rest
  std::vector<Ref<Animator>> Animators;      // one for each candy; the last goes first
  FIELDS(AnimationTerminal, Stage, Model, PlayStateName, StopStateName, Animators)

  // The caller destroys it.
  CloneTerminalModel& CloneModel() const;

  void OnStart() override;
  void OnDestroy() override;

 private:
  void ResetCandies();
  void FollowHealth();
  void PutBack(int count);
  void OnLoseCandy(const LevelLogicEvent::LoseCandy& event);

  Subscriptions m_subscriptions{this};
  int m_curPlayedIndex = -1;  // the last candy that still stands
};

}  // namespace game
