#pragma once

#include "ui/UIView.h"

namespace game {

struct UnlockNormalModeTipParams {
  int Level = 0;  // its id
  bool operator==(const UnlockNormalModeTipParams&) const = default;
};

// A line that tells that a level's second mode has opened, and goes by itself.
class UnlockNormalModeTipView : public UIView<UnlockNormalModeTipParams> {
 public:
  static constexpr float DURATION = 1.5f;

  void Init() override;
  void Refresh() override;
  Routine ShowAnimation() override;
  Routine HideAnimation() override;

 private:
  Routine Float(float height, float alpha);

  Widget<WidgetGroup> m_cg{this, ""};
  Widget<Transform> m_root{this, "Root"};
  Widget<Text> m_content{this, "Root/Text (TMP)"};
  float m_timer = 0;
};

}  // namespace game
