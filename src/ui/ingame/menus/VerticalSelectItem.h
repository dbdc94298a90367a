#pragma once

#include "engine/interface/Layout.h"
#include "engine/interface/Pointer.h"
#include "fx/tweens/Tween.h"
#include "ui/UIView.h"

namespace game {

// An entry of a menu that grows and lights up below the pointer.
class VerticalSelectItem : public UIView<>, public PointerEnterHandler, public PointerExitHandler {
 public:
  void RevertItem();

  void OnPointerEnter(PointerEvent& event) override;
  void OnPointerExit(PointerEvent&) override { RevertItem(); }

 private:
  void Change(bool isOver);

  Widget<LayoutElement> m_layout{this, ""};
  Widget<SceneObject> Over{this, "Over"}, UnOver{this, "UnOver"};
  Widget<Transform> OverBackground{this, "Over/Background"}, UnOverBackground{this, "UnOver/Background"};
  Tween m_height, m_width;
};

}  // namespace game
