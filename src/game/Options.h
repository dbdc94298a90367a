// What the program was asked for on its command line.
#pragma once

#include <string>

namespace game {

struct Options {
  bool headless = false;
  std::string script;  // a play script's file
  std::string data;    // the player's data folder
  std::string server;  // the game server's address
  std::string scene;   // the first one; empty: the game's
  bool help = false;

  static constexpr const char* kHelp =
      "  --headless     no window; frames of 0.02 s are stepped as fast as they can be\n"
      "  --script FILE  plays the commands of the file; a line that can't be done ends the program with "
      "status 1\n"
      "  --data FOLDER  keeps saves and preferences there\n"
      "  --server URL   talks to this game server in place of the tables' one\n"
      "  --scene NAME   begins with a developer's scene: LevelEditor or Prototype. A script may ask for one\n"
      "                 with the first line '# --scene NAME'\n"
      "  --help         shows this\n";

  // Throws std::invalid_argument with a message for people.
  static Options Parse(int count, const char* const* arguments);
};

}  // namespace game
