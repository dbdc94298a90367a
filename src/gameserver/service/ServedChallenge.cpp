/*
 * Turns the built-in challenge resource into the flat strings and numbers of ChallengeData. Load
 * numbers the waves and shifts the cards, while MapText spells out the map by its legend.
 */
#include "gameserver/service/ServedChallenge.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"

namespace game {

REGISTER_ASSET(ServedChallenge)

ChallengeData ServedChallenge::Load() {
  constexpr int kFirstCard = 101;
  const auto file = Assets::LoadBuiltIn<ServedChallenge>("Server/Challenge");
  if (!file) return {};
  ChallengeData data{.map_id = file->id, .map_info = file->MapText(), .level_config = ToJson(file->rules)};
  // Rounds count from 1, so a first wave "x" becomes "1,x,False,False#".
  for (int round = 0; const std::string& wave : file->waves)
    data.enemy += Format("{0},{1},False,False#", ++round, wave);
  // The file counts cards from 101, the message from 0: card 105 is told as 4.
  for (const int card : file->cards) data.card_list.push_back(card - kFirstCard);
  return data;
}

std::string ServedChallenge::MapText() const {
  std::string text;
  for (const std::string& row : map)
    for (size_t column = 0; column < row.size(); ++column) {
      if (const std::string* cell = legend.Find(row.substr(column, 1)))
        text += *cell;
      else
        Log::Warning("The challenge's legend lacks '{0}'.", row.substr(column, 1));
      // Written even when the legend lacks the letter, so that the cells after it keep their
      // columns.
      text += column + 1 < row.size() ? ',' : '#';
    }
  return text;
}

}  // namespace game
