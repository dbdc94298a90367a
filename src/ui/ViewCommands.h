// What the commands of play scripts share.
#pragma once

namespace game {

// Ends the script unless a player is logged in.
void NeedPlayer();

}  // namespace game
