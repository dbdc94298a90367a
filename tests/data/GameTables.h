// The game's own tables for tests that need them. They are read once for all tests.
#pragma once

#include <deque>
#include <functional>

#include "config/CfgManager.h"

namespace game {

// Call it after the test's host has been made.
void UseGameTables();

// Changes their rows for one test. The rows stay where they are, for those who point to them.
class TableChanges {
 public:
  TableChanges() = default;
  TableChanges(const TableChanges&) = delete;
  ~TableChanges() { UndoChanges(); }

  template <class TTable>
  void Change(const std::function<void(typename TTable::Record&)>& change) {
    for (const auto& shared : CfgManager::GetTable<TTable>()) {
      auto& row = const_cast<typename TTable::Record&>(shared);
      m_undo.push_front([&row, before = row] { row = before; });
      change(row);
    }
  }
  // Before the game is started again, which reads its tables anew.
  void UndoChanges() {
    for (const auto& undo : std::exchange(m_undo, {})) undo();
  }

 private:
  std::deque<std::function<void()>> m_undo;
};

}  // namespace game
