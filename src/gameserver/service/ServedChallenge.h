// The challenge as its designer writes it, in the built-in resource "Server/Challenge".
#pragma once

#include "engine/assets/Assets.h"
#include "engine/base/OrderedMap.h"
#include "online/messages/RankMessages.h"

namespace game {

class ServedChallenge : public DataAsset {
 public:
  std::string id;                               // each has a board of its own for every day
  OrderedMap<std::string, std::string> legend;  // the cell that each letter of the map stands for
  std::vector<std::string> map, waves;
  std::vector<int> cards;
  LevelBasicConfigResp rules;
  FIELDS(ServedChallenge, id, legend, map, waves, cards, rules)

  // As the game is told it; empty without the file.
  static ChallengeData Load();

 private:
  std::string MapText() const;
};

}  // namespace game
