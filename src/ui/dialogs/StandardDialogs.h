// What all shops, menus and rewards say in the same words.
#pragma once

#include <string>

#include "core/Game.h"
#include "engine/base/Delegate.h"

namespace game {

enum class ShopPage { SalePack, TrapPack, DailyPack, Resource, breakTool };

struct ShopPanelParams {
  std::string FromFlag;  // who opens it
  ShopPage ToPage = ShopPage::SalePack;
  // A queue of popups takes every one.
  friend bool operator==(const ShopPanelParams&, const ShopPanelParams&) { return false; }
};

}  // namespace game

namespace game::UIUtilities {

// fromFlag: who asks, for the records of how the shop is used.
void OpenShop(std::string fromFlag, ShopPage page, Delegate<void()> closed = nullptr);
// Tells that the coins aren't enough, and offers the shop.
void AskForCoins(Delegate<void()> openShop, Delegate<void()> declined = nullptr);
void CoinNotEnoughTip(std::string fromFlag);
void CoinNotEnoughTip(std::string fromFlag, ShopPage toPage);
// A line that goes by itself: the text of a key, or any other.
void ShowTip(std::string key);
void ShowTipText(std::string text);
void HpNotEnoughTips();
// Asks whether the player wants to leave the game, and ends it.
void AskToExit();
// Saves the player's progress, and shows that it does.
void SaveAsyncAndTip();
// The same for what has been earned or paid for: it is safe when this returns, before anything else is shown.
void SaveAndTip();

}  // namespace game::UIUtilities
