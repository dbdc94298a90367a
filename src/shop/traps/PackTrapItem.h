#pragma once

#include "ui/UIView.h"

namespace game {

struct PackTrapParams {
  int PackIndex = 0;  // the pack's id
  int ItemIndex = 0;  // its place in the pack
  int iconID = 0;     // the trap
};

// A trap on the card of its pack.
class PackTrapItem : public UIView<PackTrapParams> {
 public:
  void SetSelect(bool isSelected) { m_marker->SetActive(isSelected); }
  void Init() override;

 private:
  void OnBtnClick();

  Widget<Button> m_button{this, "Bg", {this, &PackTrapItem::OnBtnClick}};
  Widget<Image> m_icon{this, "Bg/icon"};
  Widget<SceneObject> m_marker{this, "Bg/select"};
};

}  // namespace game
