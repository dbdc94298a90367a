#pragma once

#include "core/Game.h"
#include "engine/interface/ScrollView.h"

namespace game {

// Pages side by side, of which one is seen. A drag turns the page or springs back, and the wheel turns it
// by one.
class MyScrollView : public ScrollView {
 public:
  static constexpr float EVERYPAGE_WIDTH = 1440;
  float moveSpeed = 5;
  float movePageMinDisPercent = 0.3f;  // share of a page that a drag has to cover to turn it
  FIELDS_EXTENDING(MyScrollView, ScrollView, moveSpeed, movePageMinDisPercent)

  Delegate<void(int page)> ChangePageCallBack;  // counts from 1
  Delegate<void()> CreateItemCallBack;          // before a further page is seen

  void Init(int pageCount);
  void MoveNext();
  void MoveBack();

  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnScroll(PointerEvent& event) override;
  void OnFrame() override;
  void OnDisable() override;

 private:
  void TellPage();

  int m_currentPageIndex = 0, m_pageCount = 0;
  bool m_isMove = false;  // on its way to the page
  float m_progress = 0;
};

}  // namespace game
