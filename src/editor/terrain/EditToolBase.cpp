/*
 * Makes a tool's marker on first showing; hiding only shrinks it to nothing, so the object is
 * reused.
 */
#include "editor/terrain/EditToolBase.h"

#include "editor/EditorWidgets.h"

namespace game {

void ToolMarker::Show(Vec3 position, Vec3 scale) {
  if (!m_sign) m_sign = &EditorWidgets::Make(m_path).GetTransform();
  m_sign->SetPosition(position);
  m_sign->SetLocalScale(scale);
}

void ToolMarker::Hide() {
  if (m_sign) m_sign->SetLocalScale({});
}

}  // namespace game
