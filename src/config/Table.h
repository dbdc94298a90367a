// Configuration tables: the designers' CSV files as read-only records, found by key.
//
//   struct Tips {
//     int ID = 0;
//     std::string Content;
//     FIELDS(Tips, ID, Content)
//   };
//   using TipsTable = Table<Tips, int>;
//
// The fields are the file's columns in their order, the first of them the key: one to three numbers,
// enumerations or texts. Tables.cpp lists all tables. CfgManager::GetTable<TipsTable>() gives one.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "config/ColumnTypes.h"

namespace game {

// The rows of a table whose record is known by its field list only.
class ASubTable {
 public:
  ASubTable(const TypeInfo& record, int keyColumns);
  ~ASubTable();
  ASubTable(const ASubTable&) = delete;
  ASubTable& operator=(const ASubTable&) = delete;

  // Owns the record from now on. It takes the place of an earlier one with the same key.
  void AddRecord(void* record);
  int64_t KeyOf(const void* record) const;

  // None when no row has the key.
  const void* GetRecord(int64_t key) const {
    const auto place = m_places.find(key);
    return place == m_places.end() ? nullptr : m_records[place->second];
  }
  const std::vector<void*>& Records() const { return m_records; }
  const TypeInfo& RecordType() const { return m_type; }

  // Up to three numbers as one: the first keeps 32 bits, the others 16; one alone stays as it is.
  static constexpr int64_t GetParamKeySeg(int32_t a) { return a; }
  static constexpr int64_t GetParamKeySeg(int32_t a, int32_t b, int32_t c = 0) {
    return static_cast<int64_t>(static_cast<uint32_t>(a) | static_cast<uint64_t>(b & 0xFFFF) << 32 |
                                static_cast<uint64_t>(c & 0xFFFF) << 48);
  }
  static int32_t KeyPart(int32_t number) { return number; }
  static int32_t KeyPart(std::string_view text);
  template <class E>
  requires std::is_enum_v<E>
  static int32_t KeyPart(E value) { return static_cast<int32_t>(value); }

 private:
  const TypeInfo& m_type;
  int m_keyColumns;
  std::vector<void*> m_records;
  std::unordered_map<int64_t, size_t> m_places;
};

template <class Key>
using KeyArgument = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, Key>;

// The same rows with their record's type. Cheap to copy; walking it gives the records in the file's order.
template <class R, class... Key>
class Table {
 public:
  using Record = R;
  static constexpr int kKeyColumns = sizeof...(Key);

  explicit Table(const ASubTable& rows) : m_rows(&rows) {}

  // None when no row has the key.
  const R* GetRecord(KeyArgument<Key>... key) const {
    return static_cast<const R*>(m_rows->GetRecord(ASubTable::GetParamKeySeg(ASubTable::KeyPart(key)...)));
  }
  size_t Count() const { return m_rows->Records().size(); }

  class Iterator {
   public:
    explicit Iterator(void* const* place) : m_place(place) {}
    const R& operator*() const { return *static_cast<const R*>(*m_place); }
    Iterator& operator++() {
      ++m_place;
      return *this;
    }
    friend bool operator==(Iterator, Iterator) = default;

   private:
    void* const* m_place;
  };
  Iterator begin() const { return Iterator(m_rows->Records().data()); }
  Iterator end() const { return Iterator(m_rows->Records().data() + Count()); }

 private:
  const ASubTable* m_rows;
};

}  // namespace game
