/*
 * Reads the text of the challenge's waves into rounds and picks those that can be played. Init
 * splits the text from DareManager into rows of cells, and each row fills the round of its number.
 * Reading is lenient, and only PlayableRounds filters the result.
 */
#include "challenge/EnemyGeneratorInfoDare.h"

#include "challenge/DareManager.h"
#include "config/CSVFileParser.h"
#include "config/CfgManager.h"
#include "config/CfgParamParser.h"
#include "config/EnemyTables.h"

namespace game {

namespace {

bool HasOnlyKnownThieves(const EnemyGeneratorInfoOneRound& round) {
  bool hasAny = false;
  for (const auto& group : round.EnemyNum)
    for (const Int2 entry : group) {
      if (!CfgManager::GetTable<EnemyInfoTable>().GetRecord(entry.x)) return false;
      hasAny = true;
    }
  return hasAny;
}

}  // namespace

void EnemyGeneratorInfoOneRound::SetValue(const std::vector<std::string>& cells) {
  // A column beyond the row's end leaves the member as it is; a cell that can't be parsed resets
  // it. Column 0, the round number, is read by Init.
  const auto read = [&]<class T>(size_t column, T& value) {
    if (column < cells.size()) value = CfgParamParser::Parse<T>(cells[column], "&+*").value_or(T{});
  };
  read(1, Interval);
  read(2, EnemyNum);
  read(3, BornSpeed);
  read(4, AdditionalBuff);
  read(5, IsSuperRound);
  read(6, IsVariationAudio);
}

void EnemyGeneratorInfoDare::Init() {
  roundToEnemy.clear();
  for (const auto& cells : ParseLines(DareManager::Instance().GetEnemyGenerator())) {
    int round = 0;
    // Playable rounds start at 1, so 0 marks a row that PlayableRounds will leave out. A repeated
    // number replaces the earlier round as a whole.
    if (!ParseInt(cells[0], round)) round = 0;
    (roundToEnemy[round] = {}).SetValue(cells);
  }
}

std::vector<std::vector<std::string>> EnemyGeneratorInfoDare::ParseLines(std::string_view text) {
  std::vector<std::vector<std::string>> rows;
  int columns = 0;
  for (const std::string_view line : Split(text, '#')) {
    if (line.empty()) continue;
    // The first line that isn't empty sets the width: two commas there mean three cells.
    if (rows.empty()) columns = static_cast<int>(std::ranges::count(line, ',')) + 1;
    rows.push_back(CSVFileParser::SplitCSVRowData(line, columns));
  }
  return rows;
}

const EnemyGeneratorInfoOneRound* EnemyGeneratorInfoDare::GetRecord(int round) const {
  return roundToEnemy.contains(round) ? &roundToEnemy.at(round) : nullptr;
}

// The pointers lead into roundToEnemy, so the next Init makes them invalid.
std::vector<const EnemyGeneratorInfoOneRound*> EnemyGeneratorInfoDare::PlayableRounds() const {
  std::vector<const EnemyGeneratorInfoOneRound*> rounds;
  for (const auto& [number, round] : roundToEnemy) {
    if (number >= 1 && HasOnlyKnownThieves(round))
      rounds.push_back(&round);
    else
      Log::Warning("Fail to parse dare enemy message. Round {0} is left out.", number);
  }
  return rounds;
}

}  // namespace game
