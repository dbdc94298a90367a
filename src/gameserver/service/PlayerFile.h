// A player as the server knows him. Each has a file of his own in the server's folder, as JSON.
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "online/messages/AccountMessages.h"
#include "online/messages/MailMessages.h"

namespace game {

// A player's best in one level and mode, or in one day's challenge.
struct KeptScore {
  std::string challenge;
  int64_t day = 0;  // of a challenge, on the server's calendar; earlier servers didn't tell them apart
  int season = 0, level = 0;
  int mode = 0;  // of a challenge: its type
  int score = 0, candy = 0;
  int64_t time = 0;
  FIELDS(KeptScore, challenge, day, season, level, mode, score, candy, time)
};

struct PlayerFile {
  int uid = 0;
  std::string account;
  std::string passwordDigest, tokenDigest;  // secrets aren't kept as they are
  std::string nick_name, avatar, flag;
  bool in_black_list = false;
  std::vector<Binding> bindings;
  std::vector<EmailGetResponse::Data> mails;
  std::vector<std::string> redeemedCodes;
  std::vector<std::string> repeatedCodes;  // of these, whose gift is told again; earlier servers kept no list
  std::vector<KeptScore> scores, challengeScores;
  FIELDS(PlayerFile, uid, account, passwordDigest, tokenDigest, nick_name, avatar, flag, in_black_list,
         bindings, mails, redeemedCodes, repeatedCodes, scores, challengeScores)
};

// All players by uid. What is changed must be saved.
class PlayerFiles {
 public:
  explicit PlayerFiles(std::string folder);

  PlayerFile& Add();                    // with a new uid
  bool Save(const PlayerFile& player);  // false when it can't be written
  void SaveAgain();                     // what couldn't be written before
  PlayerFile* Find(int uid);
  const std::map<int, PlayerFile>& All() const { return m_players; }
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
  std::set<int> m_unsaved;  // uids
};

}  // namespace game
