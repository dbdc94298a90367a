// Rows of leaderboards, as they are kept and shown.
#pragma once

#include <memory>
#include <string>
#include "challenge/TarnwickLeaderboard.h"

namespace game {

// One row, with what all kinds of boards have in common. It begins empty and is filled by an
// update with an entry or by a constructor that takes Parameters. Derived types add their own
// values through details, and SetDetails has to read them in the same order.
class LeaderboardEntryData {
 public:
  using Entry = TarnwickLeaderboard::Entry;
  virtual ~LeaderboardEntryData() = default;

  int userID = 0;
  int globalRank = 0;  // below 1: none
  int score = 0;
  std::string name;
  int avatar = 0;
  std::string flag;
  bool IsEmpty = true;
  int UpdateTime = 0;  // counts the updates, also those without an entry

  // What only this kind of board has.
  virtual std::vector<int> details() const = 0;
  virtual void SetDetails(const std::vector<int>& values) = 0;
  // Of an empty one, only who it is about.
  virtual std::shared_ptr<LeaderboardEntryData> Clone() const = 0;
  virtual void UpdateData(const std::optional<Entry>& entry);
  virtual int GetRank() const { return globalRank; }

 protected:
  // Defined in the .cpp file, so a type that uses it must have its Clone there too.
  template <class T>
  static std::shared_ptr<T> CloneOf(const T& source);
};

// Rows with two ranks: globalRank comes from the server, friendRank from the position in a
// downloaded list. UseRank selects the one that GetRank returns.
class CandyScoreEntryDataBase : public LeaderboardEntryData {
 public:
  int candyCount = 0;
  // Counts from 1; 0 means that no place is known.
  int friendRank = 0;
  bool useGloablRank = true;

  int GetRank() const override { return useGloablRank ? globalRank : friendRank; }
  void UseRank(bool isGlobal) { useGloablRank = isGlobal; }
};

class LevelEntryData : public CandyScoreEntryDataBase {
 public:
  // The mode and then the candy count. AskForBoard and OwnEntry build the same pair for levels.
  static constexpr size_t DetailCount = 2;
  struct Parameters {
    int score = 0;
    LevelMode levelMode = LevelMode::Easy;
    int candyCount = 0;
    int levelID = 0;
  };
  LevelEntryData() = default;
  LevelEntryData(const Entry& entry, int levelID);
  explicit LevelEntryData(const Parameters& parameters);

  LevelMode levelMode = LevelMode::Easy;
  int levelID = 0;

  // The server marks a level without a score so.
  bool IsValid() const { return candyCount != -1; }
  std::vector<int> details() const override { return {static_cast<int>(levelMode), candyCount}; }
  void SetDetails(const std::vector<int>& values) override;
  std::shared_ptr<LeaderboardEntryData> Clone() const override;
  void UpdateData(const std::optional<Entry>& entry) override;
};

// Of the whole season.
class GlobalEntryData : public CandyScoreEntryDataBase {
 public:
  // Only the candy count. SetDetails would ignore the pair of a level's entry.
  static constexpr size_t DetailCount = 1;
  struct Parameters {
    int score = 0;
    int candyCount = 0;
  };
  GlobalEntryData() = default;
  // When the body runs, the object already counts as a GlobalEntryData, so the base's UpdateData
  // reaches the SetDetails of this class.
  explicit GlobalEntryData(const Entry& entry) { UpdateData(entry); }
  explicit GlobalEntryData(const Parameters& parameters);

  std::vector<int> details() const override { return {candyCount}; }
  void SetDetails(const std::vector<int>& values) override;
  std::shared_ptr<LeaderboardEntryData> Clone() const override;
};

// Has no candy fields: it keeps the details as they come, whatever their number, and its rank is
// the global one.
class DareEntryData : public LeaderboardEntryData {
 public:
  struct Parameters {
    int score = 0;
  };
  DareEntryData() = default;
  explicit DareEntryData(const Entry& entry) { UpdateData(entry); }
  explicit DareEntryData(const Parameters& parameters);

  std::vector<int> details() const override { return m_details; }
  void SetDetails(const std::vector<int>& values) override { m_details = values; }
  std::shared_ptr<LeaderboardEntryData> Clone() const override;

 private:
  std::vector<int> m_details;
};

}  // namespace game
