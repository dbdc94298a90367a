/*
 * Fills the rows of the leaderboards from server entries and copies them. The base does the common
 * part of an update and hands the details to the row's own type through SetDetails.
 */
#include "challenge/LeaderboardEntryData.h"

namespace game {

void LeaderboardEntryData::UpdateData(const std::optional<Entry>& entry) {
  // Counted before the check, so that a request that brought nothing still shows; SelfScoreRecord
  // relies on it to tell new entries from those asked for in vain.
  ++UpdateTime;
  if (!entry) return;
  SetDetails(entry->details);
  userID = entry->uid;
  globalRank = entry->rank;
  score = entry->score;
  name = entry->name;
  avatar = entry->avatar;
  flag = entry->flag;
  IsEmpty = false;
}

template <class T>
std::shared_ptr<T> LeaderboardEntryData::CloneOf(const T& source) {
  // A copy of an empty row starts from defaults, so the caller has to set a level's ID and mode
  // again.
  const auto clone = source.IsEmpty ? std::make_shared<T>() : std::make_shared<T>(source);
  clone->userID = source.userID;
  clone->name = source.name;
  clone->avatar = source.avatar;
  clone->flag = source.flag;
  clone->UpdateTime = 0;
  if constexpr (std::is_base_of_v<CandyScoreEntryDataBase, T>)
    clone->UseRank(true);
  else
    clone->SetDetails({});
  return clone;
}

std::shared_ptr<LeaderboardEntryData> LevelEntryData::Clone() const { return CloneOf(*this); }
std::shared_ptr<LeaderboardEntryData> GlobalEntryData::Clone() const { return CloneOf(*this); }
std::shared_ptr<LeaderboardEntryData> DareEntryData::Clone() const { return CloneOf(*this); }

LevelEntryData::LevelEntryData(const Entry& entry, int levelID) : levelID(levelID) { UpdateData(entry); }

LevelEntryData::LevelEntryData(const Parameters& parameters)
    : levelMode(parameters.levelMode), levelID(parameters.levelID) {
  score = parameters.score;
  candyCount = parameters.candyCount;
  IsEmpty = false;
}

void LevelEntryData::SetDetails(const std::vector<int>& values) {
  // Details of another length are ignored, and the old values stay.
  if (values.size() != DetailCount) return;
  levelMode = static_cast<LevelMode>(values[0]);
  candyCount = values[1];
}

void LevelEntryData::UpdateData(const std::optional<Entry>& entry) {
  LeaderboardEntryData::UpdateData(entry);
  // A candyCount of -1 means no score. Rank and score are cleared so that SelfScoreRecord doesn't
  // judge trophies and cups by what came with it.
  if (entry && !IsValid()) globalRank = score = 0;
}

GlobalEntryData::GlobalEntryData(const Parameters& parameters) {
  score = parameters.score;
  candyCount = parameters.candyCount;
  IsEmpty = false;
}

void GlobalEntryData::SetDetails(const std::vector<int>& values) {
  if (values.size() == DetailCount) candyCount = values[0];
}

DareEntryData::DareEntryData(const Parameters& parameters) {
  score = parameters.score;
  IsEmpty = false;
}

}  // namespace game
