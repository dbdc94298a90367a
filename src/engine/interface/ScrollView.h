#pragma once

#include "engine/base/Delegate.h"
#include "engine/interface/Control.h"

namespace engine {

// The bar that shows how far a view has been scrolled, and scrolls it.
class Scrollbar : public Control, public DragHandler {
 public:
  // 0 at the lower end, 1 at the upper one.
  float Value() const { return m_value; }
  void SetValue(float value, bool notify = true);
  // The handle's length as a share of the bar's.
  void SetHandleShare(float share);
  Event<float>& Changed() { return m_changed; }

  void OnPointerPress(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEnable() override;

 protected:
  void MakeParts() override;

 private:
  void Follow(const PointerEvent& event);
  void ShowValue();
  Ref<UIRect> m_handle;
  float m_value = 1, m_handleShare = 0.2f;
  float m_grip = 0;
  Event<float> m_changed;
};

// Shows a part of a larger content, which the player drags, flings and turns with the wheel.
class ScrollView : public Component,
                   public BeginDragHandler,
                   public DragHandler,
                   public EndDragHandler,
                   public ScrollHandler {
 public:
  UIRect* Content() const { return m_content; }
  void SetContent(UIRect* content) { m_content = content; }
  // What the content is seen through; the view's own rectangle unless another is set.
  UIRect& Viewport() const;
  bool Horizontal() const { return m_horizontal; }
  bool Vertical() const { return m_vertical; }
  void SetDirections(bool horizontal, bool vertical);

  // How far the content is scrolled: (0, 0) shows its lower left end, (1, 1) its upper right one.
  Vec2 NormalizedPosition() const;
  void SetNormalizedPosition(Vec2 position);
  float HorizontalPosition() const { return NormalizedPosition().x; }
  float VerticalPosition() const { return NormalizedPosition().y; }
  void SetHorizontalPosition(float position);
  void SetVerticalPosition(float position);
  void StopMovement() { m_velocity = {}; }
  // The content stays wherever the game puts it, also beyond its ends, and nobody is told, until the player
  // scrolls again.
  void Hold();
  Vec2 Velocity() const { return m_velocity; }
  // Whenever the content has moved, with the normalized position.
  Event<Vec2>& Changed() { return m_changed; }

  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnScroll(PointerEvent& event) override;

  void OnCreate() override;
  void OnDisable() override;
  void OnLateFrame() override;

  FIELDS(ScrollView, m_content, m_viewport, m_horizontal, m_vertical, m_wheelStep, m_verticalBar)

 protected:
  bool IsDragging() const { return m_isDragging; }
  // Finds viewport and content, or makes them. Once.
  void MakeContent();

 private:
  struct Reach;
  Reach GetReach() const;
  void MoveContent(Vec2 by);
  void Settle(float seconds);
  void ShowBar();

  Ref<UIRect> m_content, m_viewport;
  bool m_horizontal = true, m_vertical = true;
  float m_wheelStep = 60;  // units for a notch
  Ref<Scrollbar> m_verticalBar;

  bool m_isDragging = false, m_isHeld = false;
  Vec2 m_dragStart, m_contentStart;  // in the viewport
  Vec2 m_velocity, m_lastPosition, m_lastShown{-1, -1};
  Event<Vec2> m_changed;
};

}  // namespace engine
