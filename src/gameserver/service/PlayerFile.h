// A player as the server knows him. Each has a file of his own in the server's folder, as JSON.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "online/messages/AccountMessages.h"
#include "online/messages/MailMessages.h"

namespace game {

struct PlayerFile {
  int uid = 0;
  std::string account;
  std::string passwordDigest, tokenDigest;  // secrets aren't kept as they are
  std::string nick_name, avatar, flag;
  bool in_black_list = false;
  std::vector<UpdateBindInfoRespond::Data> bindings;
  std::vector<EmailGetResponse::Data> mails;
  std::vector<std::string> redeemedCodes;
  FIELDS(PlayerFile, uid, account, passwordDigest, tokenDigest, nick_name, avatar, flag, in_black_list,
         bindings, mails, redeemedCodes)
};

// All players by uid. What is changed must be saved.
class PlayerFiles {
 public:
  explicit PlayerFiles(std::string folder);

  PlayerFile& Add();                          // with a new uid
  bool Save(const PlayerFile& player) const;  // false when it can't be written
  PlayerFile* Find(int uid);
  // The first that fits; none when nobody does.
  template <class Condition>
  PlayerFile* FindIf(const Condition& fits) {
    for (auto& [uid, player] : m_players)
      if (fits(player)) return &player;
    return nullptr;
  }

 private:
  std::string PathOf(int uid) const;
  std::string m_folder;
  std::map<int, PlayerFile> m_players;
};

}  // namespace game
