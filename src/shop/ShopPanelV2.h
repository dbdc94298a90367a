// The shop: a row of sections that the player scrolls through, with tabs that lead along it.
//
//   UIManager::OpenView(UIViewName::ShopPanelV2,
//                       ShopPanelV2::Params{.FromFlag = "energy", .ToPage = ShopPanelV2::PageType::Resource});
#pragma once

#include <string>

#include "ui/dialogs/PlainView.h"

namespace game {

enum class ShopPage { SalePack, TrapPack, DailyPack, Resource, breakTool };

struct ShopPanelParams {
  std::string FromFlag;  // who opens it
  ShopPage ToPage = ShopPage::SalePack;
  // A queue of popups takes every one.
  friend bool operator==(const ShopPanelParams&, const ShopPanelParams&) { return false; }
};

class ShopPanelV2 : public UIView<ShopPanelParams, PlainView> {
 public:
  using PageType = ShopPage;
};

}  // namespace game
