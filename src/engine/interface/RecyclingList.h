#pragma once

#include "engine/interface/Layout.h"
#include "engine/interface/ScrollView.h"

namespace engine {

// A scroll view over any number of equal cells, of which only those in sight exist.
class RecyclingList : public ScrollView {
 public:
  enum class Kind { Horizontal, Vertical, Grid };  // one row, one column, or both
  enum class Corner { UpperLeft, UpperRight, LowerLeft, LowerRight };

  // Makes a cell below the given rectangle, and shows an entry in one. An entry that is only a gap
  // switches its cell off.
  using Make = Delegate<SceneObject&(UIRect& group)>;
  using Fill = Delegate<void(size_t index, SceneObject& cell)>;
  void SetCells(Make make, Fill fill);

  size_t Count() const { return m_count; }
  // Goes back to the upper left end, unless it is to stay where it is as far as it can.
  void SetCount(size_t count, bool keepsPosition = false);
  // Fills the cells in sight again.
  void Refresh();
  void ScrollTo(size_t index);
  // The cell that shows the entry now, or none.
  SceneObject* CellOf(size_t index) const;
  // The entries in sight, ascending.
  std::vector<size_t> Shown() const;

  void OnLateFrame() override;

  FIELDS_EXTENDING(RecyclingList, ScrollView, m_layout, m_constraint, m_padding, m_spacing, m_alignment,
                   m_startCorner, m_startAxis)

 protected:
  // For a list that takes its cells back itself.
  void ForgetCells();

 private:
  struct Cell {
    Ref<SceneObject> object;
    size_t index;
  };
  // Columns or rows, counted from the start corner.
  struct Span {
    int first, end;
    bool Contains(int line) const { return line >= first && line < end; }
  };
  // What the content covers even without entries.
  Vec2 Room() const { return Viewport().Size() + m_beyond; }
  Int2 CountLines() const;
  void ShowCells();
  void ShowCell(size_t index);
  Span InSight(int axis, const Rect& view) const;
  Int2 LinesOf(size_t index) const;
  float InsetOf(size_t index, int axis) const;
  float FromStart(int axis, float inset, float size) const;
  float StartPadding(int axis) const;

  Kind m_layout = Kind::Vertical;
  Int2 m_constraint;  // a grid's columns and rows; those that are 0 follow from the room and the entries
  Padding m_padding;
  Vec2 m_spacing{8, 8};
  Alignment m_alignment = Alignment::UpperLeft;  // of all cells together, where they don't fill the view
  Corner m_startCorner = Corner::UpperLeft;
  GridLayout::Axis m_startAxis = GridLayout::Axis::Horizontal;

  size_t m_count = 0;
  Make m_make;
  Fill m_fill;
  Vec2 m_cellSize;
  Vec2 m_beyond;                          // how much larger than the view the template has the content
  Int2 m_lines;                           // columns and rows
  Ref<UIRect> m_group;                    // holds the cells
  std::vector<Cell> m_cells;              // in sight
  std::vector<Ref<SceneObject>> m_spare;  // switched off
};
ENUM_NAMES(RecyclingList::Kind, Horizontal, Vertical, Grid)
ENUM_NAMES(RecyclingList::Corner, UpperLeft, UpperRight, LowerLeft, LowerRight)

}  // namespace engine
