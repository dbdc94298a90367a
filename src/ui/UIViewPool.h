// The copies of one view. Of a unique view there is one, used or not; of others, those that have closed wait
// here for their next opening.
#pragma once

#include <memory>

#include "ui/IUIView.h"

namespace game {

class UIViewPool {
 public:
  UIViewPool(std::string viewName, std::shared_ptr<ObjectTemplate> source, IUIView& original)
      : m_viewName(std::move(viewName)), m_source(std::move(source)), m_original(original) {}

  // The view as it stands in its template; it never runs.
  const IUIView& Original() const { return m_original; }
  // Of a unique view, once it has been made.
  IUIView* Unique() const { return m_unique; }

  // The unique view, or one that nobody uses and that is as new. A new one is made on the stage, which has to
  // be active so that it gets ready.
  IUIView& Pop(Transform& stage);
  void Push(IUIView& view, Transform& store);
  // Destroys those that wait.
  void Clear();

 private:
  IUIView& Create(Transform& stage) const;
  void Restore(IUIView& view) const;

  std::string m_viewName;
  std::shared_ptr<ObjectTemplate> m_source;
  IUIView& m_original;
  Ref<IUIView> m_unique;
  std::vector<Ref<IUIView>> m_idle;
};

}  // namespace game
