// Components that place the children of a rectangle or fit its size to what is in it. Layouts are worked out
// once a frame, before the picture, and earlier when somebody asks a rectangle for its size.
#pragma once

#include "engine/interface/UIRect.h"

namespace engine {

// Nine places in a rectangle.
enum class Alignment {
  UpperLeft,
  UpperCenter,
  UpperRight,
  MiddleLeft,
  MiddleCenter,
  MiddleRight,
  LowerLeft,
  LowerCenter,
  LowerRight
};
ENUM_NAMES(Alignment, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft,
           LowerCenter, LowerRight)
// 0, 0.5 or 1: from the left, and from the top.
inline float ShareFromLeft(Alignment alignment) {
  return static_cast<float>(static_cast<int>(alignment) % 3) / 2;
}
inline float ShareFromTop(Alignment alignment) {
  return static_cast<float>(static_cast<int>(alignment) / 3) / 2;
}

// How long something would like to be on one axis. Below 0 it doesn't mind, and keeps the size it has.
struct LayoutWish {
  float min = -1, preferred = -1;
};

// Whatever has a wish of its own: texts, layouts.
class LayoutItem {
 public:
  virtual ~LayoutItem() = default;
  virtual LayoutWish Wish(int axis) = 0;
};

// Says what its object wishes, in place of what the object's other components say.
class LayoutElement : public Component {
 public:
  float PreferredHeight() const { return m_preferredHeight; }
  void SetPreferredHeight(float height);

  void OnEnable() override;
  void OnDisable() override;
  void OnFieldsWritten() override { OnEnable(); }

  FIELDS(LayoutElement, m_minWidth, m_preferredHeight)

 private:
  friend class Layouts;
  float m_minWidth = -1, m_preferredHeight = -1;
};

struct Padding {
  float left = 0, right = 0, top = 0, bottom = 0;
  FIELDS(Padding, left, right, top, bottom)
};

// Base of the layouts that place children. A child gets the size it wishes for, as far as there is room; one
// without a wish keeps its size.
class LayoutGroup : public Component, public LayoutItem {
 public:
  void SetPadding(Padding padding);
  void SetChildAlignment(Alignment alignment);

  LayoutWish Wish(int axis) override { return m_wishes[axis]; }
  void OnEnable() override;
  void OnDisable() override;
  void OnFieldsWritten() override { Changed(); }

  FIELDS(LayoutGroup, m_padding, m_childAlignment)

 protected:
  virtual LayoutWish Measure(int axis) = 0;
  virtual void Arrange(int axis) = 0;
  UIRect& OwnRect() const;
  float PaddingAlong(int axis) const;
  void Changed();

  std::vector<UIRect*> m_placed;  // the children to place, while layouts are worked out
  Padding m_padding;
  Alignment m_childAlignment = Alignment::UpperLeft;

 private:
  friend class Layouts;
  LayoutWish m_wishes[2];
};

// Children one after another, from left to right or from top to bottom.
class LinearLayout : public LayoutGroup {
 public:
  float Spacing() const { return m_spacing; }
  void SetSpacing(float spacing);

  FIELDS_EXTENDING(LinearLayout, LayoutGroup, m_spacing)

 protected:
  explicit LinearLayout(int axis) : m_axis(axis) {}
  LayoutWish Measure(int axis) override;
  void Arrange(int axis) override;
  bool m_expandsWidth = false;

 private:
  LayoutWish WishOf(UIRect& child, int axis) const;
  void ArrangeInLine();
  void ArrangeAcross();
  int m_axis;
  float m_spacing = 0;
};

class HorizontalLayout : public LinearLayout {
 public:
  HorizontalLayout() : LinearLayout(0) {}
};

class VerticalLayout : public LinearLayout {
 public:
  VerticalLayout() : LinearLayout(1) {}
  // expandsWidth: all children are as wide as the layout.
  FIELDS_EXTENDING(VerticalLayout, LinearLayout, m_expandsWidth)
};

// Children of one size in rows and columns.
class GridLayout : public LayoutGroup {
 public:
  enum class Axis { Horizontal, Vertical };
  enum class Constraint { None, Columns, Rows };  // how many there may be

  Vec2 CellSize() const { return m_cellSize; }
  Vec2 Spacing() const { return m_spacing; }
  void SetSpacing(Vec2 spacing);
  int ConstraintCount() const { return m_constraintCount; }
  void SetConstraint(Constraint constraint, int count);
  void SetConstraintCount(int count) { SetConstraint(m_constraint, count); }

  FIELDS_EXTENDING(GridLayout, LayoutGroup, m_cellSize, m_spacing, m_startAxis, m_constraint,
                   m_constraintCount)

 protected:
  LayoutWish Measure(int axis) override;
  void Arrange(int axis) override;

 private:
  int Columns(float width) const;
  Vec2 m_cellSize{100, 100}, m_spacing;
  Axis m_startAxis = Axis::Horizontal;
  Constraint m_constraint = Constraint::None;
  int m_constraintCount = 1;
};
ENUM_NAMES(GridLayout::Axis, Horizontal, Vertical)
ENUM_NAMES(GridLayout::Constraint, None, Columns, Rows)

// Gives its rectangle the size that what is in it wishes for.
class SizeFitter : public Component {
 public:
  enum class Fit { None, Min, Preferred };

  void SetVerticalFit(Fit fit);

  void OnEnable() override;
  void OnDisable() override;

  FIELDS(SizeFitter, m_horizontalFit, m_verticalFit)

 private:
  friend class Layouts;
  Fit m_horizontalFit = Fit::None, m_verticalFit = Fit::None;
};
ENUM_NAMES(SizeFitter::Fit, None, Min, Preferred)

}  // namespace engine
