// One value for each cell of a level's map. x is the row, y the column.
#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game {

template <class T>
class Grid {
 public:
  Grid() = default;
  explicit Grid(Int2 size) : m_size(size), m_cells(static_cast<size_t>(size.x * size.y)) {}

  Int2 Size() const { return m_size; }
  bool Contains(Int2 cell) const {
    return cell.x >= 0 && cell.y >= 0 && cell.x < m_size.x && cell.y < m_size.y;
  }
  T& operator[](Int2 cell) { return m_cells[Index(cell)]; }
  const T& operator[](Int2 cell) const { return m_cells[Index(cell)]; }

 private:
  size_t Index(Int2 cell) const { return static_cast<size_t>(cell.x * m_size.y + cell.y); }
  Int2 m_size;
  std::vector<T> m_cells;
};

}  // namespace game
