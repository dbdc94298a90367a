// The list of all configuration tables.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "config/Table.h"

namespace game {

struct TableKind {
  std::string name;        // of the record's class, as the table registry gives it
  const TypeInfo& record;  // the fields are the columns
  int keyColumns;
  int number;  // of the record's type
};

const std::vector<TableKind>& AllTables();
const TableKind* FindTable(std::string_view name);
const TableKind* FindTable(int number);

// A column of the file: a field, or a member of a set of fields such as HealthSet, whose columns are
// Health_Easy and so on.
struct Column {
  std::string name;
  const TypeInfo& type;
  size_t offset;
};
std::vector<Column> ColumnsOf(const TypeInfo& record);

// Reads a CSV text: names of the columns, their types, notes, their separators, notes, then a row for each
// record. Rows that begin with "@", "#", "--" or nothing are left out. Throws when the text as a whole
// doesn't fit, or a row has too many cells; of texts only that row is lost. Columns with another name, rows
// that are too short, cells that can't be read and doubled keys are reported under the path.
std::shared_ptr<ASubTable> ReadTable(const TableKind& kind, std::string_view text, const std::string& path);

}  // namespace game
