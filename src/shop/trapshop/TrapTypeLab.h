#pragma once

#include "ui/UIView.h"

namespace game {

struct TrapTypeParams {
  Ref<ToggleGroup> group;
  int TypeKey = 0;
};

// The tab of the wall traps or of the ground traps.
class TrapTypeLab : public UIView<TrapTypeParams> {
 public:
  void InitOnce() override;
  void Init() override;
  void Clear() override;

 private:
  Widget<Toggle> m_toggle{this, ""};
  Widget<Text> m_label{this, "Text (TMP)"};
};

}  // namespace game
