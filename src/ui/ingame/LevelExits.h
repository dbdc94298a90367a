// The ways out of a level that its menus share. Each covers the screen first.
#pragma once

#include "ui/IUIView.h"

namespace game::LevelExits {

// To the globe.
void Leave();
void Restart();
// The player chooses the props anew.
void RestartWithProps();

}  // namespace game::LevelExits
