// Texts in all languages, and the addresses of servers and links.
#pragma once

#include "config/Table.h"

namespace game {

// One row for each request to the game server (the key is the request's class name), one for each server, one
// for each link.
struct ServerConfig {
  std::string ServerKey;
  std::string Address;        // request: the path behind its server's address
  std::string BackupAddress;  // may be empty
  std::string RequestType;    // "POST" sends the request's record
  std::string AddressRoot;    // request: the row of its server; "_Test" behind it names the test server's
  bool IsCrypto = false;      // body and answer are encrypted
  FIELDS(ServerConfig, ServerKey, Address, BackupAddress, RequestType, AddressRoot, IsCrypto)
};
using ServerConfigTable = Table<ServerConfig, std::string>;

struct I18N {
  std::string Code;
  LanguageSet<std::string> ContentSet;
  LanguageSet<std::string> FontAssetIDSet;  // ids of the font registry
  FIELDS(I18N, Code, ContentSet, FontAssetIDSet)
};
using I18NTable = Table<I18N, std::string>;

// Sizes and spacings that text objects ask for by name.
struct I18NUIConfig {
  std::string Type;
  LanguageSet<int> FontSizeSet;
  LanguageSet<Vec4> SpaceOptionsSet;  // spacing of characters, words, lines and paragraphs
  FIELDS(I18NUIConfig, Type, FontSizeSet, SpaceOptionsSet)
};
using I18NUIConfigTable = Table<I18NUIConfig, std::string>;

}  // namespace game
