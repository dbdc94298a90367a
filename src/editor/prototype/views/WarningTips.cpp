/*
 * Opens a view for a text. As its refresh closes it, the text is read while the hide animation
 * runs.
 */
#include "editor/prototype/views/WarningTips.h"

#include "engine/interface/Text.h"
#include "engine/interface/WidgetGroup.h"
#include "ui/UIAnimation.h"
#include "ui/UIManager.h"

namespace game::prototype {

REGISTER_CLASS(WarningTips)

void ShowTip(std::string text) { UIManager::OpenView<WarningTips>({std::move(text)}); }

void WarningTips::Init() {
  m_text->SetText(UIParameters().text);
  // The hide animation fades the group, so a view that is opened again has to start opaque.
  group->SetAlpha(1);
}

Routine WarningTips::HideAnimation() {
  return UIAnimation::FloatOut(&GetTransform(), group.Get(), Vec3::Up(), 1.5f, 150);
}

}  // namespace game::prototype
