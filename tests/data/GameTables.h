// The game's own tables for tests that need them. They are read once for all tests.
#pragma once

namespace game {

// Call it after the test's host has been made.
void UseGameTables();

}  // namespace game
