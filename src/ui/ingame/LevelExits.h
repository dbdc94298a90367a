// The ways out of a level that its menus share. Each covers the screen first.
#pragma once

#include "ui/IUIView.h"

namespace game::LevelExits {

// To the globe.
void Leave();
// The same, but asks first while the player has something to lose. Whoever stays plays on.
void AskToLeave();
void Restart();
// The player chooses the props anew.
void RestartWithProps();

}  // namespace game::LevelExits
