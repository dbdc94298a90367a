/*
 * Looks up the target's IDragable once, at creation, and passes drags on to it; with none found,
 * it says that it can't be dragged and ignores the calls.
 */
#include "core/components/DragableProxy.h"

namespace game {

REGISTER_CLASS(DragableProxy)

void DragableProxy::OnCreate() {
  if (Target) m_dragable = Target->Get<IDragable>();
}

bool DragableProxy::IsDragable() { return m_dragable && m_dragable->IsDragable(); }

void DragableProxy::Drag() {
  if (m_dragable) m_dragable->Drag();
}

void DragableProxy::EndDrag() {
  if (m_dragable) m_dragable->EndDrag();
}

}  // namespace game
