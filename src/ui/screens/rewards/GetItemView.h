#pragma once

#include "engine/base/OrderedMap.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

struct GetItemParams {
  OrderedMap<int, int> m_ItemInfoDic;  // counts by id, in the order in which they are shown
  Action callBack;                     // when it closes
  std::string Notice;                  // a line below
  float ItemScale = 0;                 // 0: as they are
  bool ShowTranslatedInfo = false;     // tells that screwdrivers have become coins
};

// Shows what the player has been given.
class GetItemView : public BlurBackgroundViewBase<GetItemParams> {
 public:
  void Init() override;
  void Clear() override;

 private:
  Widget<Transform> m_bottom{this, "Content/Bottom"};
  Widget<Text> m_notice{this, "Notice"};
  Widget<Transform> m_tipRoot{this, "TranslatedTipRoot"};
  std::vector<OpenedView> m_parts;
};

struct GetItemSItemParams {
  int itemID = 0;
  int itemCount = 0;
  float itemScale = 0;  // 0: as it is
};

// One of the things.
class GetItemSItemView : public UIView<GetItemSItemParams> {
 public:
  void Init() override;

 private:
  Widget<Text> m_count{this, "ItemRoot/text"}, m_name{this, "ItemRoot/name"};
  Widget<Image> m_icon{this, "ItemRoot/Image"};
};

}  // namespace game
