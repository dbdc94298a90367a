/*
 * Decides whether a purchase is possible and carries it out. Do relies on Make, and Make asks
 * Check before it changes any data, so a refusal costs no coins and leaves the stamp as it was.
 */
#include "shop/Purchase.h"

#include "savedata/GameDataTool.h"
#include "shop/ShopHelper.h"

namespace game {

bool Purchase::IsDue() const {
  return stamp.empty() || (isHourly ? ShopHelper::IsNewHour(stamp) : ShopHelper::IsNewDay(stamp));
}

bool Purchase::IsOnOffer() const {
  const auto isWorthIt = [](Int2 item) {
    return !ShopHelper::IsTrap(item.x) || !GameDataTool::HasTrap(item.x);
  };
  // Empty goods need their own test, since any_of over nothing is false. A priced pack of an owned
  // trap and three nuts stays on offer; one with only that trap doesn't.
  return IsDue() && (coins == 0 || goods.empty() || std::ranges::any_of(goods, isWorthIt));
}

bool Purchase::Check() const { return IsOnOffer() && GameDataTool::GetCoin() >= coins; }

bool Purchase::Do(UIUtilities::RewardOptions options) const {
  const Action show = Make(std::move(options));
  if (show) show();
  return static_cast<bool>(show);
}

Action Purchase::Make(UIUtilities::RewardOptions options) const {
  if (!Check()) return nullptr;
  GameDataTool::CostCoin(coins, purpose);
  if (!stamp.empty()) ShopHelper::Stamp(stamp);
  if (settle) settle();
  return UIUtilities::GiveItems(goods, source, std::move(options));
}

}  // namespace game
