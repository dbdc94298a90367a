#pragma once

#include "engine/interface/ScrollView.h"

namespace engine {

// A scroll view over any number of equal cells, of which only those in sight exist.
class RecyclingList : public ScrollView {
 public:
  // Makes a cell below the content, and shows an entry in one.
  using Make = Delegate<SceneObject&(UIRect& content)>;
  using Fill = Delegate<void(size_t index, SceneObject& cell)>;
  void SetCells(Make make, Fill fill);

  size_t Count() const { return m_count; }
  void SetCount(size_t count);
  // Fills the cells in sight again.
  void Refresh();
  void ScrollTo(size_t index);
  // The cell that shows the entry now, or none.
  SceneObject* CellOf(size_t index) const;

  void OnCreate() override;
  void OnLateFrame() override;

  FIELDS_EXTENDING(RecyclingList, ScrollView, m_columns, m_spacing)

 private:
  struct Cell {
    Ref<SceneObject> object;
    size_t index;
  };
  size_t Rows() const;
  void ShowCells();

  int m_columns = 1;
  Vec2 m_spacing{8, 8};
  size_t m_count = 0;
  Make m_make;
  Fill m_fill;
  Vec2 m_cellSize;
  std::vector<Cell> m_cells;              // in sight
  std::vector<Ref<SceneObject>> m_spare;  // switched off
};

}  // namespace engine
