// One value for each cell of a level's map. x is the row, y the column; rows grow towards -z, columns towards
// +x.
#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game {

// From a cell to its neighbour in a direction of the world, and back.
inline Int2 CellStep(Vec3 direction) { return {-RoundToInt(direction.z), RoundToInt(direction.x)}; }
constexpr Vec3 StepDirection(Int2 step) {
  return {static_cast<float>(step.y), 0, static_cast<float>(-step.x)};
}

// All cells of a grid, row by row: for (const Int2 cell : grid.Cells()).
class CellRange {
 public:
  struct Iterator {
    Int2 cell;
    int columns;
    Int2 operator*() const { return cell; }
    void operator++() { cell = cell.y + 1 < columns ? Int2{cell.x, cell.y + 1} : Int2{cell.x + 1, 0}; }
    bool operator!=(const Iterator& other) const { return cell != other.cell; }
  };
  explicit CellRange(Int2 size) : m_size(size.x > 0 && size.y > 0 ? size : Int2{}) {}
  Iterator begin() const { return {{}, m_size.y}; }
  Iterator end() const { return {{m_size.x, 0}, m_size.y}; }

 private:
  Int2 m_size;
};

template <class T>
class Grid {
 public:
  Grid() = default;
  explicit Grid(Int2 size) : m_size(size), m_cells(static_cast<size_t>(size.x * size.y)) {}

  Int2 Size() const { return m_size; }
  CellRange Cells() const { return CellRange(m_size); }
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
