#pragma once

#include "core/Subscriptions.h"

namespace game {

// Notes what the player has tried, in lessons and outside them.
class TutorialEventHolder {
 public:
  void RegisterEvent();
  void ClearEvent();

 private:
  Subscriptions m_subscriptions;
};

}  // namespace game
