#include "ui/Widget.h"

#include "engine/base/Text.h"
#include "ui/IUIView.h"

namespace game {

WidgetBase::WidgetBase(IUIView* view, const char* path, Find find, const std::type_info& kind)
    : m_path(path), m_find(find), m_kind(kind) {
  view->m_widgets.push_back(this);
}

Object* WidgetBase::LookUp(Transform& root, std::string_view path, Find find, const std::type_info& kind,
                           std::string& problem) {
  const std::string name = engine::detail::RecordName(kind);
  Transform* node = root.Find(path);
  if (!node) {
    problem = Format("[UI] can not find {0} '{1}' in {2}", name, path, root.Owner().Name());
    return nullptr;
  }
  Object* found = find(node->Owner());
  if (!found) problem = Format("[UI] object '{0}' does not match type {1}", path, name);
  return found;
}

}  // namespace game
