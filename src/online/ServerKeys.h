// What the game and its server share to trust one another, and what is made with it. The values are settings,
// in the built-in resource "Config/ServerKeys"; they never go to a log.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/Game.h"
#include "engine/assets/Asset.h"

namespace game {

struct ChangeNameRequest;

class ServerKeys : public DataAsset {
 public:
  static std::shared_ptr<const ServerKeys> Load();

  // Proves that a request comes from the game.
  std::string Signature(std::string_view timestamp, std::string_view nonce) const;
  // A text as Base64 of its cipher, and back. What can't be read comes back as it was.
  std::string EncryptAES(std::string_view text) const;
  std::string DecryptAES(std::string_view text) const;
  // The signature of a question to the service that checks names.
  std::string GenerateSign(const ChangeNameRequest& request) const;

  std::string CRYPTO_KEY;  // 16 characters, as IV
  std::string IV;
  std::vector<int> Factors;
  std::string NameCheckKey;     // sent with each check
  std::string NameCheckSecret;  // only signs them
  FIELDS(ServerKeys, CRYPTO_KEY, IV, Factors, NameCheckKey, NameCheckSecret)
};

}  // namespace game
