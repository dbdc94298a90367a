#pragma once

#include <string>

#include "ui/UIView.h"

namespace game {

struct AdRewardParams {
  int nowIndex = 0;  // which ad of the day brings it
  bool isFirst = false;
};

// What one of the day's ads brings.
class AdRewardItem : public UIView<AdRewardParams> {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  void OnPressDown();

  Widget<Image> m_item{this, "item"};
  Widget<Text> m_num{this, "num"};
  Widget<Transform> m_tipArea{this, "Button"};
  std::string nameKey;
};

}  // namespace game
