/*
 * Signs requests and ciphers their bodies with keys that are looked up at each call, so nothing
 * has to be set up first. The three methods share the record that Keys returns. A missing resource
 * shows up only in use, since Keys then supplies an empty record.
 */
#include "online/ServerProtocol.h"

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/net/Crypto.h"

namespace game {

namespace {

class ServerKeys : public DataAsset {
 public:
  std::string CRYPTO_KEY;  // 16 characters, as IV
  std::string IV;
  std::vector<int> Factors;
  FIELDS(ServerKeys, CRYPTO_KEY, IV, Factors)
};
REGISTER_ASSET(ServerKeys)

const ServerKeys& Keys() {
  const auto keys = Assets::LoadBuiltIn<ServerKeys>("Config/ServerKeys");
  static std::shared_ptr<const ServerKeys> kept;
  // The static pointer keeps the record alive for the reference that is returned. With the empty
  // record, Signature leaves both sums at 0 and EncryptAES throws.
  kept = keys ? keys : std::make_shared<ServerKeys>();
  return *kept;
}

}  // namespace

std::string ServerProtocol::Signature(std::string_view timestamp, std::string_view nonce) {
  // Each character picks a factor; those at even and odd places are added up apart.
  const std::vector<int>& factors = Keys().Factors;
  uint32_t ids[2] = {0, 0};
  for (size_t i = 0; i < nonce.size() && !factors.empty(); ++i) {
    const auto character = static_cast<unsigned char>(nonce[i]);
    // With 3 factors, a "0" (48) at place 1 picks factor 49 % 3 = 1 and adds it 49 times to the
    // second sum.
    ids[i % 2] += static_cast<uint32_t>(factors[(character + i) % factors.size()]) * (character + 1u);
  }
  return Md5(Format("stamp={0}&nonce={1}&id1={2}&id2={3}", timestamp, nonce, static_cast<int32_t>(ids[0]),
                    static_cast<int32_t>(ids[1])));
}

std::string ServerProtocol::EncryptAES(std::string_view text) {
  const auto cipher = engine::EncryptAes(text, Keys().CRYPTO_KEY, Keys().IV);
  if (!cipher) throw std::runtime_error("the server's keys are missing or of the wrong length");
  return ToBase64(*cipher);
}

std::string ServerProtocol::DecryptAES(std::string_view text) {
  const auto cipher = FromBase64(text);
  const auto plain = cipher ? engine::DecryptAes(*cipher, Keys().CRYPTO_KEY, Keys().IV) : std::nullopt;
  // The caller gets no sign of a failure, only the text it passed in.
  return plain ? *plain : std::string(text);
}

}  // namespace game
