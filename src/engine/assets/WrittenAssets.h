// What Assets::Write keeps in the player's data folder, where it comes before the game's own.
#pragma once

#include <string_view>

namespace engine::WrittenAssets {

bool Exists(std::string_view address);
// The next load sees the game's own again, if it has one. False when nothing was written there.
bool Remove(std::string_view address);

}  // namespace engine::WrittenAssets
