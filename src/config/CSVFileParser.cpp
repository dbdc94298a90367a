/*
 * Turns CSV text into rows of cells. Split walks the text from one line break to the next, cuts
 * each line with Cut and pads it to the width of the first row; SplitCSVRowData does the same for
 * one line, with a width from the caller. Line breaks are found before quotes are looked at, so a
 * quoted cell can't span lines.
 */
#include "config/CSVFileParser.h"

#include <algorithm>
#include <stdexcept>

namespace game {

namespace {

// All that the line has. A comma at its end begins no further cell.
std::vector<std::string> Cut(std::string_view line) {
  std::vector<std::string> cells;
  std::string cell;
  const auto store = [&] { cells.push_back(std::exchange(cell, {})); };
  enum { Open, Quoted, Closed } state = Open;
  for (size_t i = 0; i < line.size(); ++i) {
    const char c = line[i];
    const bool isLast = i + 1 == line.size();
    if (c == '"') {
      // A quote at the end of the line must store the cell here, as no later character would.
      if (isLast) {
        store();
      } else if (state != Quoted) {
        state = Quoted;
      } else if (line[i + 1] == '"') {
        cell += c;
        ++i;
      } else {
        state = Closed;
      }
      continue;
    }
    if (state == Quoted) {
      cell += c;
      continue;
    }
    if (state == Open && c != ',') cell += c;
    if (c != ',' && !isLast) continue;
    store();
    state = Open;
  }
  return cells;
}

}  // namespace

std::vector<CsvRow> CSVFileParser::Split(std::string_view text) {
  std::vector<CsvRow> rows;
  size_t length = 0;
  int line = 1;
  while (!text.empty()) {
    const size_t end = std::min(text.find_first_of("\r\n"), text.size());
    const std::string_view row = text.substr(0, end);
    if (rows.empty()) length = static_cast<size_t>(std::count(row.begin(), row.end(), ',')) + 1;
    if (!row.empty()) {
      std::vector<std::string> cells = Cut(row);
      // Cut leaves out the empty cell after a final comma, so it is counted here: under a first
      // row of three cells, "1,2," gives two cells, but written is 3.
      const size_t written = cells.size() + (row.ends_with(',') && cells.size() < length ? 1 : 0);
      cells.resize(std::max(cells.size(), length));
      rows.push_back({line, std::move(cells), static_cast<int>(written)});
    }
    const bool isPair = text.substr(end, 2) == "\r\n";
    // When the last line has no break, end + 1 would lie beyond the text, hence the min.
    text.remove_prefix(std::min(end + (isPair ? 2 : 1), text.size()));
    ++line;
  }
  if (rows.empty()) throw std::invalid_argument("the text has no rows");
  return rows;
}

std::vector<std::string> CSVFileParser::SplitCSVRowData(std::string_view line, int length) {
  std::vector<std::string> cells = Cut(line);
  const auto most = static_cast<size_t>(std::max(length, 0));
  if (cells.size() > most) throw std::length_error("more than " + std::to_string(length) + " cells");
  cells.resize(most);
  return cells;
}

}  // namespace game
