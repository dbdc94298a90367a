#pragma once

#include <vector>

#include "ui/UIView.h"

namespace game {

// The strip of traps to choose from in the trap shop.
class TrapBuySelectView : public UIView<> {
 public:
  int maxPerLineShow = 8;  // traps on a page
  FIELDS_EXTENDING(TrapBuySelectView, IUIView, maxPerLineShow)

  void InitOnce() override;
  void Init() override;
  void Refresh() override;

 private:
  void ShowGroup(int key);
  void Select(int index);
  void Move(int by);

  Widget<RecyclingList> m_list{this, "List"};
  Widget<SceneObject> m_template{this, "Template"};  // its only child is what the icons are copied from
  Widget<Button> m_left{this, "leftBtn"}, m_right{this, "rightBtn"};
  int count = 0, trapItemIndex = 0, tabIndex = 0;
};

}  // namespace game
