/*
 * Turns pages by gliding to them. Drags, the wheel and the two Move methods choose
 * m_currentPageIndex and set m_isMove; OnFrame then moves the content until m_progress passes 1.
 * While m_isMove is set, drags and the wheel are ignored.
 */
#include "ui/widgets/MyScrollView.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Layout.h"
#include "engine/interface/Pointer.h"
#include "engine/scene/Time.h"

namespace game {

REGISTER_CLASS(MyScrollView)

void MyScrollView::Init(int pageCount) {
  m_pageCount = pageCount;
  Content()->SetSizeDelta({static_cast<float>(pageCount) * EVERYPAGE_WIDTH, Content()->SizeDelta().y});
  if (GridLayout* grid = Content()->GetComponent<GridLayout>()) grid->SetConstraintCount(4);
}

void MyScrollView::MoveNext() {
  // Set even on the last page, so that a drag beyond it glides back.
  m_isMove = true;
  if (m_currentPageIndex + 1 >= m_pageCount) return;
  ++m_currentPageIndex;
  if (CreateItemCallBack) CreateItemCallBack();
  TellPage();
}

void MyScrollView::MoveBack() {
  m_isMove = true;
  m_currentPageIndex = std::max(0, m_currentPageIndex - 1);
  TellPage();
}

void MyScrollView::TellPage() {
  if (ChangePageCallBack) ChangePageCallBack(m_currentPageIndex + 1);
}

void MyScrollView::OnBeginDrag(PointerEvent& event) {
  if (!m_isMove) ScrollView::OnBeginDrag(event);
}

void MyScrollView::OnDrag(PointerEvent& event) {
  if (!m_isMove) ScrollView::OnDrag(event);
}

void MyScrollView::OnEndDrag(PointerEvent& event) {
  if (m_isMove) return;
  ScrollView::OnEndDrag(event);
  // Set before the distance is checked, because a drag that is too short has to spring back to the
  // same page.
  m_isMove = true;
  const Canvas* canvas = Canvas::Above(GetTransform());
  const float way = (event.position.x - event.pressPosition.x) / (canvas ? canvas->Scale() : 1);
  // The threshold is 0.3 * 1440 = 432 canvas units. A drag of 300 pixels at a canvas scale of 0.5
  // is 600 units and turns the page; at scale 1 it does not.
  if (std::abs(way) < movePageMinDisPercent * EVERYPAGE_WIDTH) return;
  way < 0 ? MoveNext() : MoveBack();
}

// A turn of the wheel while a page is on its way counts for the same page.
void MyScrollView::OnScroll(PointerEvent& event) {
  const float way = event.wheel.x + event.wheel.y;
  if (m_isMove || IsDragging() || way == 0) return;
  way < 0 ? MoveNext() : MoveBack();
}

void MyScrollView::OnFrame() {
  if (!m_isMove) return;
  StopMovement();
  // Position runs from 0 to 1: of four pages, index 2 lies at 2/3. A single page divides by 1, not
  // 0.
  const float page =
      static_cast<float>(m_currentPageIndex) / static_cast<float>(std::max(1, m_pageCount - 1));
  // At a moveSpeed of 5 a glide takes about 0.2 s.
  m_progress += Time::UnscaledDelta() * moveSpeed;
  SetHorizontalPosition(Lerp(HorizontalPosition(), page, m_progress));
  if (m_progress <= 1) return;
  m_progress = 0;
  m_isMove = false;
}

void MyScrollView::OnDisable() {
  ScrollView::OnDisable();
  SetHorizontalPosition(0);
  m_currentPageIndex = 0;
}

}  // namespace game
