// Parts of scenes that follow the player's setting of the picture's quality.
#pragma once

#include "core/Game.h"
#include "core/Subscriptions.h"
#include "engine/scene/Component.h"

namespace game {

// Shows its object only from a level of quality on.
class ObjectActivationQualityController : public Component {
 public:
  int MinActiveLevel = 1;
  bool IsReverse = false;  // always shown
  FIELDS(ObjectActivationQualityController, MinActiveLevel, IsReverse)

  void OnCreate() override;
  void OnDestroy() override;

 private:
  void OnQualityChanged(int level);
};

// Switches the costly effects of the post-processing beside it.
class PostProcessController : public Component {
 public:
  bool IsEffectByQuality = true;
  FIELDS(PostProcessController, IsEffectByQuality)

  void OnCreate() override;
  void OnDestroy() override;
  static bool GetAOState(int graphicsLevel) { return graphicsLevel > 2; }

 private:
  void OnQualityChanged(int level);
  void ShowAO();
  void HideAO() { SetAO(false); }
  void SetAO(bool isOn);
  Subscriptions m_subscriptions{this};
};

}  // namespace game
