// Cuts CSV texts into cells.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace game {

struct CsvRow {
  int line = 0;  // in the file, from 1
  std::vector<std::string> cells;
  int written = 0;  // how many of them the line has
};

class CSVFileParser {
 public:
  // The text's rows without the empty lines, each with at least as many cells as the first row has commas and
  // one more. Throws when there is no row.
  static std::vector<CsvRow> Split(std::string_view text);

  // Exactly length cells. Commas between quotes are text, and so is a doubled quote there; what follows a
  // closing quote is dropped; missing cells are empty. Throws when there are more.
  static std::vector<std::string> SplitCSVRowData(std::string_view line, int length);
};

}  // namespace game
