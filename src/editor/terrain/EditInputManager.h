// Tells a click on the map from a drag. There is one press for all buttons.
#pragma once

#include "core/TMonoSingleton.h"

namespace game {

class EditInputManager : public TSceneSingleton<EditInputManager> {
 public:
  static constexpr float pressTimeThreshold = 0.3f;
  static constexpr float moveDistanceThreshold = 0.05f;  // of the screen's width

  // To be asked in every frame. True in the one in which a click ends.
  bool CheckClick(int button);

 private:
  bool isPressDown = false;
  Vec2 lastPressPosition;
  float m_pressTime = 0;
  int m_pressFrame = 0;
};

}  // namespace game
