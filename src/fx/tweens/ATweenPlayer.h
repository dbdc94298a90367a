// A component of templates that animates its object whenever it becomes active: after a delay, once or
// several times. The kinds stand in TransformTweenPlayers.h and WidgetTweenPlayers.h.
#pragma once

#include <string>

#include "core/Game.h"
#include "engine/scene/Component.h"
#include "fx/tweens/Tween.h"
#include "fx/tweens/TweenSequence.h"

namespace game {

class ATweenPlayer : public Component {
 public:
  // Ends the animation at its target, or leaves it where it is.
  void Stop(bool isImmediately);
  // Goes back to the start, at once and whatever else plays.
  void RevertTween(float revertDuration, bool isUnscale);
  // Called whenever the tween starts, after the delay.
  void OnStartTween(TweenCallback callback) { m_playCallback = std::move(callback); }

  void OnEnable() override { Play(); }
  void OnDisable() override { Stop(false); }

  float delayTime = 0;  // before each pass
  float duration = 0;
  TweenMode tweenMode = TweenMode::Normal;
  std::string customCurveName;  // in place of the mode
  int loopTime = 1;             // -1: for ever
  bool isUnscaleTime = false;
  FIELDS(ATweenPlayer, delayTime, duration, tweenMode, customCurveName, loopTime, isUnscaleTime)

 protected:
  // Puts the object at its start, if the kind does that before the delay, and starts the tween.
  virtual Tween CreateTween() = 0;
  virtual void OnTweenStart() {}
  virtual Tween Revert(float revertDuration) = 0;

 private:
  void Play();
  void PlayAgain();
  void SetCurve(Tween tween) const;

  TweenSequence m_sequence;
  int m_loopedTimes = 0;
  TweenCallback m_playCallback;
};

}  // namespace game
