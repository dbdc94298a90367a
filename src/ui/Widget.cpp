/*
 * Finds the widgets of a view. Each one enters itself in the view's m_widgets when it is
 * constructed; LookUp later resolves its path below a root, and HearClicks connects the click it
 * was declared with. LookUp has to come first, as HearClicks does nothing while m_found is empty.
 */
#include "ui/Widget.h"

#include "engine/base/Text.h"
#include "engine/interface/Button.h"
#include "engine/interface/Dropdown.h"
#include "engine/interface/Image.h"
#include "engine/interface/InputField.h"
#include "engine/interface/RecyclingList.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/Slider.h"
#include "engine/interface/Text.h"
#include "engine/interface/Toggle.h"
#include "engine/interface/WidgetGroup.h"
#include "ui/IUIView.h"

namespace game {

WidgetBase::WidgetBase(IUIView* view, const char* path, WidgetKind kind) : m_path(path), m_kind(kind) {
  view->m_widgets.push_back(this);
}

// The problem tells a missing node from a node that lacks the wanted type. On success it is left
// untouched.
Object* WidgetBase::LookUp(Transform& root, std::string_view path, WidgetKind kind, std::string& problem) {
  const std::string name = engine::detail::RecordName(kind.type);
  Transform* node = root.Find(path);
  if (!node) {
    problem = Format("[UI] can not find {0} '{1}' in {2}", name, path, root.Owner().Name());
    return nullptr;
  }
  Object* found = kind.find(node->Owner());
  if (!found) problem = Format("[UI] object '{0}' does not match type {1}", path, name);
  return found;
}

void WidgetBase::HearClicks() const {
  // The cast is unchecked, so a widget with a click must be a component, not a SceneObject. The
  // button is looked up from it, so a Text can carry the click too.
  if (m_clicked && m_found)
    static_cast<Component&>(*m_found).GetComponent<Button>()->Clicked().Add(m_clicked);
}

template WidgetKind WidgetKind::Of<Button>();
template WidgetKind WidgetKind::Of<Dropdown>();
template WidgetKind WidgetKind::Of<Image>();
template WidgetKind WidgetKind::Of<InputField>();
template WidgetKind WidgetKind::Of<RecyclingList>();
template WidgetKind WidgetKind::Of<ScrollView>();
template WidgetKind WidgetKind::Of<Slider>();
template WidgetKind WidgetKind::Of<Text>();
template WidgetKind WidgetKind::Of<Toggle>();
template WidgetKind WidgetKind::Of<ToggleGroup>();
template WidgetKind WidgetKind::Of<UIRect>();
template WidgetKind WidgetKind::Of<WidgetGroup>();

}  // namespace game
