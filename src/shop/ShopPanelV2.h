#pragma once

#include <string>

#include "ui/dialogs/PlainView.h"

namespace game {

enum class ShopPage { SalePack, TrapPack, DailyPack, Resource, breakTool };

struct ShopPanelParams {
  std::string FromFlag;  // who opens it
  ShopPage ToPage = ShopPage::SalePack;
};

class ShopPanelV2 : public UIView<ShopPanelParams, PlainView> {
 public:
  using PageType = ShopPage;
};

}  // namespace game
