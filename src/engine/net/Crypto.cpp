/*
 * Wraps OpenSSL's digest, AES, Base64 and random functions for texts that hold bytes. Both
 * directions of AES run through RunAes and differ only in a flag. Malformed input to the decoding
 * functions gives an empty optional, whereas a failing random source throws.
 */
#include "engine/net/Crypto.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <cctype>
#include <stdexcept>

namespace engine {

namespace {

const unsigned char* Bytes(std::string_view text) {
  return reinterpret_cast<const unsigned char*>(text.data());
}
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

std::optional<std::string> RunAes(bool encrypt, std::string_view input, std::string_view key,
                                  std::string_view vector) {
  if (key.size() != 16 || vector.size() != 16) return {};
  const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(),
                                                                           EVP_CIPHER_CTX_free);
  // Padding adds 1 to 16 bytes: 16 bytes encrypt to 32. At the end the text is cut to what was
  // written.
  std::string output(input.size() + 16, '\0');
  int length = 0, rest = 0;
  // The last step writes after what the update wrote; when decrypting it also checks the padding
  // and fails if that is broken.
  const bool done =
      EVP_CipherInit_ex(context.get(), EVP_aes_128_cbc(), nullptr, Bytes(key), Bytes(vector), encrypt) &&
      EVP_CipherUpdate(context.get(), Bytes(output), &length, Bytes(input), static_cast<int>(input.size())) &&
      EVP_CipherFinal_ex(context.get(), Bytes(output) + length, &rest);
  if (!done) return {};
  output.resize(static_cast<size_t>(length + rest));
  return output;
}

}  // namespace

std::string Md5(std::string_view bytes) {
  std::array<unsigned char, EVP_MAX_MD_SIZE> digest;
  unsigned length = 0;
  EVP_Digest(bytes.data(), bytes.size(), digest.data(), &length, EVP_md5(), nullptr);
  std::string text;
  for (unsigned i = 0; i < length; ++i) {
    text += "0123456789abcdef"[digest[i] >> 4];
    text += "0123456789abcdef"[digest[i] & 15];
  }
  return text;
}

std::optional<std::string> EncryptAes(std::string_view plain, std::string_view key, std::string_view vector) {
  return RunAes(true, plain, key, vector);
}
std::optional<std::string> DecryptAes(std::string_view cipher, std::string_view key,
                                      std::string_view vector) {
  return RunAes(false, cipher, key, vector);
}

std::string ToBase64(std::string_view bytes) {
  // Three bytes become four characters, rounded up, and one more holds the zero that OpenSSL
  // writes at the end: 5 bytes need 9, and 8 remain.
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
  text.resize(
      static_cast<size_t>(EVP_EncodeBlock(Bytes(text), Bytes(bytes), static_cast<int>(bytes.size()))));
  return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
  const size_t padding = text.size() - (text.find_last_not_of('=') + 1);
  // Refuses an = before the trailing ones. An empty text passes and gives no bytes.
  if (text.size() % 4 != 0 || padding > 2 || text.find('=') < text.size() - padding) return {};
  std::string bytes(text.size() / 4 * 3, '\0');
  // It skips blanks; a length that doesn't fit then tells.
  const int length = EVP_DecodeBlock(Bytes(bytes), Bytes(text), static_cast<int>(text.size()));
  if (length != static_cast<int>(bytes.size())) return {};
  // OpenSSL decodes each = as zero bits: "TQ==" gives three bytes, and without the last two "M" is
  // left.
  bytes.resize(bytes.size() - padding);
  return bytes;
}

std::string NewGuid() {
  std::array<unsigned char, 32> digits;
  if (RAND_bytes(digits.data(), digits.size()) != 1) throw std::runtime_error("the system gives no chance");
  std::string text = "xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx";  // version 4 of the standard form
  size_t next = 0;
  // The pattern has 30 places, so 32 random bytes suffice; the low four bits of each make a digit.
  for (char& c : text)
    if (c == 'x') c = "0123456789abcdef"[digits[next++] & 15];
  return text;
}

std::string EncodeUrl(std::string_view text) {
  std::string url;
  for (const char c : text) {
    const auto byte = static_cast<unsigned char>(c);
    // Only ASCII is asked about, so a locale can't let other letters through.
    if ((byte < 128 && std::isalnum(byte)) || std::string_view("-_.~").find(c) != std::string_view::npos) {
      url += c;
      continue;
    }
    url += '%';
    url += "0123456789ABCDEF"[byte >> 4];
    url += "0123456789ABCDEF"[byte & 15];
  }
  return url;
}

}  // namespace engine
