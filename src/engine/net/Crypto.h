// Digests, ciphers and encodings of bytes. Texts hold any bytes.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// 32 lower-case hexadecimal digits.
std::string Md5(std::string_view bytes);

// AES-128 in CBC mode with PKCS7 padding. Key and vector have 16 bytes each. None when they don't, or when
// the cipher text was made with others.
std::optional<std::string> EncryptAes(std::string_view plain, std::string_view key, std::string_view vector);
std::optional<std::string> DecryptAes(std::string_view cipher, std::string_view key, std::string_view vector);

std::string ToBase64(std::string_view bytes);
// None when the text isn't Base64.
std::optional<std::string> FromBase64(std::string_view text);

// By chance, and never the same twice: "3f2b6c1e-90ab-4d5e-8c71-...", in lower case.
std::string NewGuid();

// Makes a text safe as a part of a URL: all but letters, digits and "-_.~" become %XX.
std::string EncodeUrl(std::string_view text);

}  // namespace engine
