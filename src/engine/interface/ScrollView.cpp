/*
 * Moves a content rectangle about below a viewport by drag, wheel or bar, and lets it glide on and
 * swing back. GetReach measures both in the viewport's space, and the moves end in MoveContent.
 * OnLateFrame lets Settle run first, then compares the normalized position with the last one shown
 * and, if it has changed, updates the bar and tells the listeners. The bar in turn sets the
 * vertical position through its Changed event. m_velocity carries the speed of a drag into the
 * glide after it.
 */
#include "engine/interface/ScrollView.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Mask.h"
#include "engine/interface/Theme.h"
#include "engine/scene/Time.h"

namespace engine {

REGISTER_CLASS(Scrollbar);
REGISTER_CLASS(ScrollView);

// Bars

void Scrollbar::MakeParts() {
  if (Transform* handle = GetTransform().FindDeep("Handle")) m_handle = handle->As<UIRect>();
  if (m_handle || HasPicture()) return;
  Theme::AddImage(GetTransform(), "Background", Theme::Pill(), Theme::kGroove);
  Image& handle = Theme::AddImage(GetTransform(), "Handle", Theme::Pill(), Theme::kAccent);
  m_handle = &handle.GetRect();
  m_targetGraphic = &handle;
}

void Scrollbar::OnEnable() {
  Control::OnEnable();
  ShowValue();
}

void Scrollbar::SetValue(float value, bool notify) {
  value = Clamp01(value);
  if (value == m_value) return;
  m_value = value;
  ShowValue();
  if (notify) m_changed(m_value);
}

void Scrollbar::SetHandleShare(float share) {
  share = Clamp(share, 0.05f, 1);
  if (share == m_handleShare) return;
  m_handleShare = share;
  ShowValue();
}

void Scrollbar::ShowValue() {
  if (!m_handle) return;
  // The value covers just the way the handle can go: at 0.5 with a share of 0.2 it spans 0.4 to
  // 0.6, at 1 it spans 0.8 to 1.
  const float from = m_value * (1 - m_handleShare);
  m_handle->SetAnchors({0, from}, {1, from + m_handleShare});
  m_handle->SetSizeDelta({});
}

void Scrollbar::OnPointerPress(PointerEvent& event) {
  Control::OnPointerPress(event);
  Vec2 point;
  const bool onHandle = m_handle && Canvas::ScreenToLocal(*m_handle, event.position, point) &&
                        m_handle->LocalRect().Contains(point);
  // Keeps how far from the handle's origin it was caught, so it doesn't jump; a press beside it
  // brings the handle there at once.
  m_grip = onHandle ? point.y : 0;
  if (!onHandle && IsWorking()) Follow(event);
}

void Scrollbar::OnDrag(PointerEvent& event) {
  if (IsWorking()) Follow(event);
}

void Scrollbar::Follow(const PointerEvent& event) {
  Vec2 point;
  // A handle that fills the bar has nowhere to go, and the division below would be by 0.
  if (m_handleShare >= 1 || !Canvas::ScreenToLocal(GetRect(), event.position, point)) return;
  const Rect rect = GetRect().LocalRect();
  if (rect.height <= 0) return;
  const float middle = (point.y - m_grip - rect.y) / rect.height;
  // The reverse of ShowValue: a middle at 0.5 with a share of 0.2 gives 0.4 / 0.8 = 0.5.
  SetValue((middle - m_handleShare / 2) / (1 - m_handleShare));
}

// Views

// Where the content lies against the viewport, in the viewport's space.
struct ScrollView::Reach {
  Rect view, content;
  // How far the content's edges have left the viewport's, by which it has to go back.
  Vec2 Excess(Vec2 moved = {}) const {
    // Gives the way back: for a view from 0 to 400, content from 50 to 650 gives -50, from -300 to
    // 350 gives 50, and 0 while it covers the view.
    const auto along = [](float viewLow, float viewHigh, float low, float high) {
      if (high - low <= viewHigh - viewLow) return viewHigh - high;  // it stays at the upper or left end
      return low > viewLow ? viewLow - low : high < viewHigh ? viewHigh - high : 0;
    };
    const Vec2 low = content.Min() + moved, high = content.Max() + moved;
    // Narrow content has its own case, as the high end that the helper picks would be the right
    // one here.
    const bool isNarrow = content.width <= view.width;
    return {isNarrow ? view.x - low.x : along(view.x, view.Max().x, low.x, high.x),
            along(view.y, view.Max().y, low.y, high.y)};
  }
};

// May run twice, as SetCells of a list calls it before OnCreate does; the second run finds
// m_content and makes nothing new.
void ScrollView::MakeContent() {
  const auto find = [this](const char* name) -> UIRect* {
    Transform* found = GetTransform().FindDeep(name);
    return found ? found->As<UIRect>() : nullptr;
  };
  if (!m_viewport) m_viewport = find("Viewport");
  if (!m_content) m_content = find("Content");
  if (!m_content) {
    m_viewport = &Theme::AddRect(GetTransform(), "Viewport");
    m_content = &Theme::AddRect(*m_viewport, "Content");
    m_content->SetPivot({0, 1});
    m_content->SetAnchors({0, 1}, {1, 1});
  }
}

void ScrollView::OnCreate() {
  MakeContent();
  if (!Viewport().GetComponent<Mask>()) Viewport().Owner().Add<Mask>();
  // The pointer has to meet something between the cells.
  if (!GetComponent<Graphic>()) Owner().Add<Image>().SetColor({1, 1, 1, 0});
  if (m_verticalBar) m_verticalBar->Changed().Add({this, &ScrollView::SetVerticalPosition});
}

UIRect& ScrollView::Viewport() const {
  return m_viewport ? *m_viewport : static_cast<UIRect&>(GetTransform());
}

void ScrollView::SetDirections(bool horizontal, bool vertical) {
  m_horizontal = horizontal;
  m_vertical = vertical;
}

ScrollView::Reach ScrollView::GetReach() const {
  const UIRect& viewport = Viewport();
  Reach reach{viewport.LocalRect(), {}};
  if (!m_content) return reach;
  const Rect rect = m_content->LocalRect();
  const Vec2 low = viewport.InverseTransformPoint(m_content->TransformPoint(rect.Min())).XY();
  const Vec2 high = viewport.InverseTransformPoint(m_content->TransformPoint(rect.Max())).XY();
  reach.content = {low.x, low.y, high.x - low.x, high.y - low.y};
  return reach;
}

Vec2 ScrollView::NormalizedPosition() const {
  const Reach reach = GetReach();
  const auto along = [](float view, float viewSize, float content, float contentSize) {
    const float hidden = contentSize - viewSize;
    // When nothing is hidden there is no share to compute, so it is 0 or 1; else, with 600 hidden
    // and the content's low edge 450 below the view's, 0.75. Vertically 1 is the top.
    return hidden <= 0.01f ? (view > content + 0.01f ? 1.0f : 0.0f) : (view - content) / hidden;
  };
  return {along(reach.view.x, reach.view.width, reach.content.x, reach.content.width),
          along(reach.view.y, reach.view.height, reach.content.y, reach.content.height)};
}

void ScrollView::SetNormalizedPosition(Vec2 position) {
  const Reach reach = GetReach();
  const Vec2 hidden = reach.content.Size() - reach.view.Size();
  Vec2 by;
  // Not clamped: a position outside 0 to 1 leads beyond the ends. An axis that hides nothing stays
  // put.
  if (hidden.x > 0) by.x = reach.view.x - position.x * hidden.x - reach.content.x;
  if (hidden.y > 0) by.y = reach.view.y - position.y * hidden.y - reach.content.y;
  MoveContent(by);
}

void ScrollView::SetHorizontalPosition(float position) {
  SetNormalizedPosition({position, NormalizedPosition().y});
}
void ScrollView::SetVerticalPosition(float position) {
  SetNormalizedPosition({NormalizedPosition().x, position});
}

void ScrollView::MoveContent(Vec2 by) {
  if (!m_content || (by.x == 0 && by.y == 0)) return;
  m_content->SetAnchoredPosition(m_content->AnchoredPosition() + by);
}

void ScrollView::OnBeginDrag(PointerEvent& event) {
  // From where the press was, not where the drag began, so the way up to the threshold isn't lost.
  if (!m_content || !Canvas::ScreenToLocal(Viewport(), event.pressPosition, m_dragStart)) return;
  m_isDragging = true;
  m_isHeld = false;
  m_velocity = {};
  m_contentStart = m_content->AnchoredPosition();
}

void ScrollView::OnDrag(PointerEvent& event) {
  Vec2 point;
  if (!m_isDragging || !m_content || !Canvas::ScreenToLocal(Viewport(), event.position, point)) return;
  Vec2 way = point - m_dragStart;
  if (!m_horizontal) way.x = 0;
  if (!m_vertical) way.y = 0;
  // Reckoned from the start of the drag, not from the last event, so the slowed way beyond an end
  // is undone exactly when the finger comes back.
  Vec2 by = m_contentStart + way - m_content->AnchoredPosition();
  const Reach reach = GetReach();
  const Vec2 excess = reach.Excess(by);
  // Beyond the ends the content follows ever more slowly.
  const auto hold = [](float& move, float over, float size) {
    if (over == 0) return;
    // In a view of 400, 100 beyond the end shows as about 48, and however far the finger goes it
    // stays below 400.
    const float pulled = size > 0 ? (1 - 1 / (std::abs(over) * 0.55f / size + 1)) * size : 0;
    move += over - std::copysign(pulled, over);
  };
  hold(by.x, m_horizontal ? excess.x : 0, reach.view.width);
  hold(by.y, m_vertical ? excess.y : 0, reach.view.height);
  MoveContent(by);
}

void ScrollView::OnEndDrag(PointerEvent&) { m_isDragging = false; }

// While held, the content neither glides nor swings back and m_changed is silent; a drag or the
// wheel ends it.
void ScrollView::Hold() {
  m_isHeld = true;
  m_isDragging = false;
  m_velocity = {};
}

void ScrollView::OnScroll(PointerEvent& event) {
  m_isHeld = false;
  Vec2 by = Vec2{event.wheel.x, -event.wheel.y} * m_wheelStep;
  // A view that goes sideways alone takes the upright wheel too: turning down moves on to the
  // right.
  if (!m_vertical) by = {by.x - by.y, 0};
  if (!m_horizontal) by.x = 0;
  const Vec2 excess = GetReach().Excess(by);
  // The excess cuts the step off at the end: 120 with 50 left moves 50.
  MoveContent({m_horizontal ? by.x + excess.x : 0, m_vertical ? by.y + excess.y : 0});
  m_velocity = {};
}

void ScrollView::OnDisable() {
  m_isDragging = false;
  m_velocity = {};
}

void ScrollView::OnLateFrame() {
  // In a popup that begins to grow from nothing, nobody can tell where the content's ends are.
  if (const Vec3 scale = GetTransform().WorldScale(); !m_content || scale.x == 0 || scale.y == 0) return;
  const float seconds = Time::UnscaledDelta();
  // Keeps a move made while held from counting as speed afterwards.
  if (m_isHeld) m_lastPosition = m_content->AnchoredPosition();
  if (seconds > 0 && !m_isHeld) Settle(seconds);
  const Vec2 shown = NormalizedPosition();
  if (shown.x == m_lastShown.x && shown.y == m_lastShown.y) return;
  m_lastShown = shown;
  ShowBar();
  if (!m_isHeld) m_changed(shown);
}

// After the finger has left, the content glides on and swings back from beyond its ends.
void ScrollView::Settle(float seconds) {
  constexpr float kSlowDown = 0.135f;  // the speed that is left after a second
  const Vec2 position = m_content->AnchoredPosition();
  if (m_isDragging) {
    m_velocity = Lerp(m_velocity, (position - m_lastPosition) / seconds, seconds * 10);
  } else {
    const Vec2 excess = GetReach().Excess();
    // Goes by time, not frames: about 17% of the way in 0.016 s, and two half frames come to the
    // same as a whole one.
    const float back = 1 - std::exp(-12 * seconds);
    const auto along = [&](float& speed, float over) {
      if (over != 0) {
        speed = 0;
        return std::abs(over) < 0.5f ? over : over * back;
      }
      speed *= std::pow(kSlowDown, seconds);
      if (std::abs(speed) < 1) speed = 0;
      return speed * seconds;
    };
    MoveContent(
        {m_horizontal ? along(m_velocity.x, excess.x) : 0, m_vertical ? along(m_velocity.y, excess.y) : 0});
  }
  m_lastPosition = m_content->AnchoredPosition();
}

void ScrollView::ShowBar() {
  if (!m_verticalBar) return;
  const Reach reach = GetReach();
  m_verticalBar->SetHandleShare(reach.content.height > 0 ? reach.view.height / reach.content.height : 1);
  // Silent, or the bar would set the view's position in turn.
  m_verticalBar->SetValue(m_lastShown.y, false);
}

}  // namespace engine
