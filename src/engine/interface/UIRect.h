// The transform of everything in the interface: a rectangle that anchors tie to its parent's rectangle.
#pragma once

#include "engine/assets/TemplatePlace.h"
#include "engine/scene/Transform.h"

namespace engine {

class UIRect : public Transform, public TemplatePlace {
 public:
  // The points of the parent's rectangle that the own corners are tied to: (0, 0) is its lower left corner,
  // (1, 1) its upper right one.
  Vec2 AnchorMin() const { return m_anchorMin; }
  Vec2 AnchorMax() const { return m_anchorMax; }
  void SetAnchors(Vec2 min, Vec2 max);
  void SetAnchors(Vec2 both) { SetAnchors(both, both); }
  // The point of the own rectangle that it is placed, turned and scaled by.
  Vec2 Pivot() const { return m_pivot; }
  void SetPivot(Vec2 pivot);
  // Where the pivot lies, seen from the same point between the anchors.
  Vec2 AnchoredPosition() const;
  void SetAnchoredPosition(Vec2 position);
  // By how much the rectangle is larger than the distance of its anchors.
  Vec2 SizeDelta() const;
  void SetSizeDelta(Vec2 delta);

  // Layouts that are due are worked out first, so that the answers are final.
  Vec2 Size() const;
  Rect LocalRect() const;  // the pivot is at (0, 0)
  // Sets the size delta so that the size becomes this one.
  void SetSize(Vec2 size);

  // Ties the corners to the parent's corners, with these distances.
  void Stretch(float left = 0, float bottom = 0, float right = 0, float top = 0);
  // On one axis (0: x, 1: y), a place measured from the parent's left or upper edge.
  void PlaceAlong(int axis, float inset, float size);

  // In the world, from the lower left corner clockwise.
  std::array<Vec3, 4> Corners() const;

  // Works out the layouts on and below this rectangle now, whether they are due or not.
  void RebuildLayout();
  // Something that the size or the place of this rectangle depends on has changed.
  void MarkLayout();
  // The parent's rectangle; none below other transforms.
  UIRect* ParentRect() const { return m_parentRect; }

  void SetLocalPosition(Vec3 position) override;
  void OnFieldsWritten() override { Place(); }
  // at, offset, size and fill; data/README.md tells what they mean.
  bool ReadPlace(std::string_view name, YamlReader& reader, const Yaml& value) override;

  FIELDS(UIRect, m_anchorMin, m_anchorMax, m_pivot, m_anchoredPosition, m_size)

 protected:
  void OnParentChanged() override;
  void OnChildrenChanged() override { MarkLayout(); }

 private:
  friend class Layouts;
  void Place();
  void FillParent(float left, float bottom, float right, float top);
  void PlaceChildren();

  Vec2 m_anchorMin{0.5f, 0.5f}, m_anchorMax{0.5f, 0.5f}, m_pivot{0.5f, 0.5f};
  Vec2 m_anchoredPosition, m_size{100, 100};
  Vec2 m_fullSize, m_anchorPoint;  // the latter seen from the parent's pivot
  UIRect* m_parentRect = nullptr;
  int m_groups = 0, m_fitters = 0;  // enabled components of this object that lay out its children or itself
  bool m_isDue = false;             // its layout is in the list of those to be worked out
};

}  // namespace engine
