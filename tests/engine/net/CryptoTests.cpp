/*
 * Holds the hashes, the URL and Base64 coding and the AES functions against known results, then
 * feeds them input that must give no result instead of a wrong one.
 */
#include "engine/net/Crypto.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Crypto, KnownValues) {
  EXPECT_EQ(Md5(""), "d41d8cd98f00b204e9800998ecf8427e");
  EXPECT_EQ(Md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
  EXPECT_EQ(EncodeUrl("a b/ü&~"), "a%20b%2F%C3%BC%26~");

  // The first block of a published test for this cipher.
  const std::string key = "\x2b\x7e\x15\x16\x28\xae\xd2\xa6\xab\xf7\x15\x88\x09\xcf\x4f\x3c";
  // The length is given because the first byte is zero, at which a plain C string would end.
  const std::string vector("\x00\x01\x02\x03\x04\x05\x06\x07\x08\x09\x0a\x0b\x0c\x0d\x0e\x0f", 16);
  const std::string plain = "\x6b\xc1\xbe\xe2\x2e\x40\x9f\x96\xe9\x3d\x7e\x11\x73\x93\x17\x2a";
  const auto cipher = EncryptAes(plain, key, vector);
  ASSERT_TRUE(cipher);
  // A text that fills its 16 byte block exactly gets a whole block of padding, so only the first
  // half is compared with the published value.
  EXPECT_EQ(cipher->size(), 32u);
  EXPECT_EQ(ToBase64(cipher->substr(0, 16)), "dkmrrIEZskbO6Y6bEukZfQ==");
  EXPECT_EQ(DecryptAes(*cipher, key, vector), plain);
}

TEST(Crypto, RubbishGivesNone) {
  const std::string key = "0123456789abcdef";
  EXPECT_EQ(DecryptAes("no cipher text", key, key), std::nullopt);
  EXPECT_EQ(DecryptAes("", key, key), std::nullopt);
  // The wrong key leaves no valid padding behind, and that is how it is noticed.
  EXPECT_EQ(DecryptAes(*EncryptAes("secret", key, key), "fedcba9876543210", key), std::nullopt);
  EXPECT_EQ(EncryptAes("text", "short key", key), std::nullopt);

  for (const std::string& text : std::vector<std::string>{"", "a", "ab", "abc", {"\0\xff", 2}})
    EXPECT_EQ(FromBase64(ToBase64(text)), text);
  for (const char* text : {"a", "abc", "ab=c", "====", "a===", "ab d", "ab\n=", "äöü"})
    EXPECT_EQ(FromBase64(text), std::nullopt) << text;
}
