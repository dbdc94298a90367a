#pragma once

#include "ui/UIView.h"

namespace game {

struct GetItemSItemParams {
  float animationDelay = 0;  // real seconds
  int itemID = 0;
  int itemCount = 0;
  float itemScale = 0;  // 0: as it is
};

// One of the things that the player has been given.
class GetItemSItemView : public UIView<GetItemSItemParams> {
 public:
  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;

 private:
  void SetInfo();

  Widget<Text> m_count{this, "ItemRoot/text"}, m_name{this, "ItemRoot/name"};
  Widget<Image> m_icon{this, "ItemRoot/Image"};
  float m_countHeight = 0;
};

}  // namespace game
