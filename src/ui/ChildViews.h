// The parts that a view has opened below its widgets, to close them together:
//
//   ChildViews<> m_cards{this};  // end when the view closes, or begins anew; without "this" they stay
//   for (const int id : ids) m_cards.Open(UIViewName::TrapCard, m_grid, TrapCard::Params{id});
#pragma once

#include <vector>

#include "ui/UIManager.h"

namespace game {

class OpenedParts {
 public:
  explicit OpenedParts(IUIView* view) {
    if (view) view->m_parts.push_back(this);
  }
  OpenedParts(const OpenedParts&) = delete;
  OpenedParts& operator=(const OpenedParts&) = delete;

  void Close() {
    for (const OpenedView& view : std::exchange(m_views, {})) UIManager::CloseView(view);
  }
  size_t Count() const { return m_views.size(); }

 protected:
  std::vector<OpenedView> m_views;
};

// T: the class of the parts, for a view that talks to them.
template <class T = IUIView>
class ChildViews : public OpenedParts {
 public:
  explicit ChildViews(IUIView* view = nullptr) : OpenedParts(view) {}

  // None, and nothing is kept, when the template holds no T.
  T* Open(std::string_view viewName, Transform* parent, std::any parameters = {}) {
    const OpenedView view = UIManager::OpenView(viewName, std::move(parameters), {.parent = parent});
    if (view.As<T>()) m_views.push_back(view);
    return view.As<T>();
  }

  // In the order of opening, without those that have gone to somebody else.
  std::vector<T*> All() const {
    std::vector<T*> views;
    for (const OpenedView& view : m_views)
      if (T* part = view.As<T>()) views.push_back(part);
    return views;
  }
  // None beyond the last one.
  T* At(size_t index) const { return index < m_views.size() ? m_views[index].template As<T>() : nullptr; }
};

}  // namespace game
