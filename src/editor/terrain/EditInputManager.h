// Tells a click on the map from a drag. There is one press for all buttons.
#pragma once

#include "core/TMonoSingleton.h"
#include "ui/PressBegin.h"

namespace game {

class EditInputManager : public TSceneSingleton<EditInputManager> {
 public:
  // To be asked in every frame. True in the one in which a click ends.
  bool CheckClick(int button);

 private:
  std::optional<PressBegin> m_press;
};

}  // namespace game
