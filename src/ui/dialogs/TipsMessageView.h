#pragma once

#include <optional>

#include "ui/UIView.h"

namespace game {

struct TipsMessageParams {
  std::optional<std::string> ContentKey;  // wins over the content, empty or not
  std::string Content;
};

// A line that tells something and goes by itself.
class TipsMessageView : public UIView<TipsMessageParams> {
 public:
  static constexpr float DURATION = 2;  // seconds

  void Init() override;
  void Refresh() override;
  Routine ShowAnimation() override;
  Routine HideAnimation() override;

 private:
  Routine Animate(float height, float alpha);

  Widget<WidgetGroup> m_cg{this, ""};
  Widget<Transform> m_root{this, "Root"};
  Widget<Text> m_content{this, "Root/Content"};
  float m_timer = 0;
};

}  // namespace game
