// What the game and its server share to understand and to trust one another: the signature of a request and
// the cipher of its body. The keys are settings, in the built-in resource "Config/ServerKeys".
#pragma once

#include <string>
#include <string_view>

#include "core/Game.h"

namespace game {

class ServerProtocol {
 public:
  // Proves that a request comes from the game.
  static std::string Signature(std::string_view timestamp, std::string_view nonce);
  // A text as Base64 of its cipher, and back. What can't be read comes back as it was.
  static std::string EncryptAES(std::string_view text);
  static std::string DecryptAES(std::string_view text);
};

}  // namespace game
