#pragma once

#include "core/EventManager_.h"

namespace game {

// Notes what the player has tried, in lessons and outside them.
class TutorialEventHolder {
 public:
  void RegisterEvent();
  void ClearEvent();

 private:
  std::vector<RegisteredHandler> m_handlers;
};

}  // namespace game
