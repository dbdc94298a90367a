#pragma once

#include "core/Game.h"
#include "core/roles/IClickable.h"
#include "engine/scene/Component.h"

namespace game {

// Stands over a level on the globe and selects it when it is tapped.
class Banner : public Component, public IClickable {
 public:
  void SetEntry(int levelIndex) { m_levelIndex = levelIndex; }
  void Click() override;

 private:
  int m_levelIndex = -1;  // none yet
};

}  // namespace game
