/*
 * Keeps a table's records as untyped memory, handled through the type info of the record, and maps
 * each packed key to a place in the list.
 */
#include "config/Table.h"

namespace game {

ASubTable::ASubTable(const TypeInfo& record, int keyColumns) : m_type(record), m_keyColumns(keyColumns) {}

ASubTable::~ASubTable() {
  for (void* record : m_records) m_type.destroy(record);
}

void ASubTable::AddRecord(void* record) {
  // An existing entry keeps its place, so a later record with the same key moves into the earlier
  // one's position.
  const auto [place, added] = m_places.try_emplace(KeyOf(record), m_records.size());
  if (added) {
    m_records.push_back(record);
    return;
  }
  m_type.destroy(std::exchange(m_records[place->second], record));
}

int64_t ASubTable::KeyOf(const void* record) const {
  int32_t parts[3] = {};
  for (int i = 0; i < m_keyColumns; ++i) {
    const FieldInfo& field = m_type.fields[static_cast<size_t>(i)];
    const void* value = field.In(record);
    parts[i] = field.type().kind == TypeKind::String ? KeyPart(*static_cast<const std::string*>(value))
                                                     : static_cast<int32_t>(field.type().ReadInt(value));
  }
  // Must pick the same form as Table::GetRecord: -1 alone stays -1, but packed with two zeros it
  // becomes 4294967295.
  return m_keyColumns == 1 ? GetParamKeySeg(parts[0]) : GetParamKeySeg(parts[0], parts[1], parts[2]);
}

int32_t ASubTable::KeyPart(std::string_view text) {
  uint32_t hash = 2166136261u;  // FNV-1a
  for (const char c : text) hash = (hash ^ static_cast<unsigned char>(c)) * 16777619u;
  return static_cast<int32_t>(hash);
}

}  // namespace game
