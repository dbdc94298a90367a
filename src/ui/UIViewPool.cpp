/*
 * Hands out copies of one view's template and takes them back for reuse. Pop prefers a waiting
 * copy, which Restore sets back to the template's state, over a new one from Create; Push parks a
 * copy below the store. A unique view goes round the idle list: its one copy stays in m_unique and
 * is given out again without a Restore.
 */
#include "ui/UIViewPool.h"

#include "engine/assets/ObjectTemplate.h"
#include "engine/interface/UIRect.h"

namespace game {

IUIView& UIViewPool::Pop(Transform& stage) {
  if (m_original.isUnique) {
    if (!m_unique) m_unique = &Create(stage);
    return *m_unique;
  }
  // References whose view is gone test false and are dropped first, so that front() below refers
  // to a view that still exists.
  std::erase_if(m_idle, [](const Ref<IUIView>& view) { return !view; });
  if (m_idle.empty()) return Create(stage);
  IUIView& view = *m_idle.front();
  m_idle.erase(m_idle.begin());
  Restore(view);
  return view;
}

void UIViewPool::Push(IUIView& view, Transform& store) {
  if (m_original.isUnique) return;
  m_idle.emplace_back(&view);
  view.GetTransform().SetParent(&store, false);
}

void UIViewPool::Clear() {
  // The list is emptied before the first Destroy, so the loop runs over its own copy and m_idle
  // can change meanwhile.
  for (const Ref<IUIView>& view : std::exchange(m_idle, {}))
    if (view) Destroy(&view->Owner());
}

IUIView& UIViewPool::Create(Transform& stage) const {
  SceneObject& object = m_source->Copy(&stage);
  object.SetName(m_viewName);
  IUIView& view = *object.Get<IUIView>();
  view.m_viewName = m_viewName;
  return view;
}

void UIViewPool::Restore(IUIView& view) const {
  const Transform& from = m_original.GetTransform();
  Transform& to = view.GetTransform();
  to.SetLocalScale(from.LocalScale());
  to.SetLocalRotation(from.LocalRotation());
  if (const auto* rect = dynamic_cast<const UIRect*>(&from); rect && to.As<UIRect>()) {
    UIRect& copy = *to.As<UIRect>();
    copy.SetPivot(rect->Pivot());
    copy.SetAnchors(rect->AnchorMin(), rect->AnchorMax());
    copy.SetAnchoredPosition(rect->AnchoredPosition());
    copy.SetSizeDelta(rect->SizeDelta());
  }
  view.SetEnabled(m_original.IsEnabled());
  view.Owner().SetActive(m_original.Owner().IsActiveSelf());
  view.m_parameters.reset();
}

}  // namespace game
