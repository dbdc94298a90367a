#pragma once

#include "core/Game.h"
#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"

namespace game {

// The page number of a manual between its two arrows.
class Pager : public Component {
 public:
  Ref<Button> m_lastPageBtn, m_nextPageBtn;
  Ref<Text> m_pageText;
  FIELDS(Pager, m_lastPageBtn, m_nextPageBtn, m_pageText)

  Delegate<void(int step)> Turned;  // an arrow was pressed: -1 or 1

  static int PagesFor(size_t entries, size_t perPage) {
    return static_cast<int>((entries + perPage - 1) / perPage);
  }
  int CurrentPage() const { return m_curPage; }  // from 1 on
  // Rustles. The page is held to those that there are.
  void Show(int page, int totalPage);
  void Show(int page) { Show(page, m_totalPage); }

  void OnCreate() override;

 private:
  int m_curPage = 1, m_totalPage = 0;
};

}  // namespace game
