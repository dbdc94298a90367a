#pragma once

namespace game {

// Asks whether the player wants to leave the game, and ends it.
void AskToExit();

}  // namespace game
