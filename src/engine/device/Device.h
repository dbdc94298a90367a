// What the game asks of the machine it runs on.
#pragma once

#include <string>

namespace engine {

class Device {
 public:
  // The language that the player's system speaks, as a code: "en", "zh", "es".
  static std::string Language();
  // The same on every start, another one on every machine.
  static std::string Id();

  // For tests; lasts until the world is reset.
  static void SetLanguage(std::string code);
  static void SetId(std::string id);
};

}  // namespace engine
