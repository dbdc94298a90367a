/*
 * Loads the keys that the game shares with its server and makes from them the signature of a
 * request, the cipher of a body and the sign of a name check. Load refuses a resource without
 * factors, and Signature relies on that when it takes a remainder by their number. The other
 * methods only read the loaded record and keep no state between calls.
 */
#include "online/ServerKeys.h"

#include <cctype>
#include <stdexcept>

#include "engine/assets/Assets.h"
#include "engine/base/Text.h"
#include "engine/net/Crypto.h"
#include "online/messages/AccountMessages.h"

namespace game {

REGISTER_ASSET(ServerKeys)

std::shared_ptr<const ServerKeys> ServerKeys::Load() {
  const auto keys = Assets::LoadBuiltIn<ServerKeys>("Config/ServerKeys");
  if (!keys || keys->Factors.empty()) throw std::runtime_error("Config/ServerKeys is missing or incomplete");
  return keys;
}

std::string ServerKeys::Signature(std::string_view timestamp, std::string_view nonce) const {
  // Each character picks a factor; those at even and odd places are added up apart.
  uint32_t ids[2] = {0, 0};
  for (size_t i = 0; i < nonce.size(); ++i) {
    const auto character = static_cast<unsigned char>(nonce[i]);
    // The place shifts the choice, so equal characters can pick different factors. With 4 factors,
    // an "A" (65) at place 0 picks factor 65 % 4 = 1 and adds it 66 times to the first sum. The
    // sums are unsigned so that overflow wraps, and are written as signed numbers below.
    ids[i % 2] += static_cast<uint32_t>(Factors[(character + i) % Factors.size()]) * (character + 1u);
  }
  return Md5(Format("stamp={0}&nonce={1}&id1={2}&id2={3}", timestamp, nonce, static_cast<int32_t>(ids[0]),
                    static_cast<int32_t>(ids[1])));
}

std::string ServerKeys::EncryptAES(std::string_view text) const {
  const auto cipher = engine::EncryptAes(text, CRYPTO_KEY, IV);
  if (!cipher) throw std::runtime_error("CRYPTO_KEY and IV of Config/ServerKeys need 16 characters each");
  return ToBase64(*cipher);
}

std::string ServerKeys::DecryptAES(std::string_view text) const {
  const auto cipher = FromBase64(text);
  const auto plain = cipher ? engine::DecryptAes(*cipher, CRYPTO_KEY, IV) : std::nullopt;
  return plain ? *plain : std::string(text);
}

std::string ServerKeys::GenerateSign(const ChangeNameRequest& request) const {
  // All other fields with their names, in the order of the names, between the secrets.
  std::string sign = Md5(NameCheckSecret + "account" + request.account + "app_key" + request.app_key + "ip" +
                         request.ip + "msg" + request.msg + "tpid" + ToText(request.tpid) + NameCheckSecret);
  return ToUpper(sign);
}

}  // namespace game
