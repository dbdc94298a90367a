#pragma once

#include <optional>
#include <vector>

#include "core/events/ui/Menus.h"
#include "engine/scene/Task.h"
#include "ui/binding/BindableProperty.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

// All portraits, of which the player takes one. It is always free.
class ChangePortraitsView : public BlurBackgroundViewBase<> {
 public:
  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;
  Routine HideAnimation() override;

 private:
  void OnSeleteItem(const UIEvent::PortraitClick& event);
  void ShowPortrait(size_t index, SceneObject& cell);
  static Task<> OnConfirmBtnClick(Ref<ChangePortraitsView> self);

  Widget<WidgetGroup> m_root{this, "Root"};
  Widget<RecyclingList> m_list{this, "Root/List"};
  Widget<SceneObject> m_cell{this, "Root/Protraits"};
  Widget<Button> m_confirm{this, "Root/ConfirmBtn"};
  Widget<SceneObject> m_label{this, "Root/ConfirmBtn/Text (TMP)"}, m_waiting{this, "Root/ConfirmBtn/Wait"};
  std::vector<int> m_avatarIDList;
  std::optional<int> selectedIndex;  // the id of the portrait that was tapped
  TBindableValue<bool> m_waitFlag;
};

}  // namespace game
