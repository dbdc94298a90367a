// What the player gets in the shop and elsewhere for coins, for money, for an ad or for nothing. It is
// checked, paid, granted and saved in one go; only then it is shown:
//
//   const Purchase nuts{.coins = 40, .goods = {{5011, 3}}, .stamp = "Nuts"};
//   if (!nuts.Do()) UIUtilities::ShowTip("Pop_CoinNotEnough_title");
#pragma once

#include <string>
#include <vector>

#include "savedata/PropTypes.h"
#include "ui/screens/rewards/Rewards.h"

namespace game {

struct Purchase {
  int coins = 0;  // 0 for what is free, or has been paid for in another way
  PropCostForType purpose = PropCostForType::Null;
  std::vector<Int2> goods;  // ids with counts: see Rewards.h
  PropComeFromType source = PropComeFromType::Shop;
  std::string stamp;      // keeps when it was last bought; empty: it can be bought again at once
  bool isHourly = false;  // it is on offer again in the next hour, not on the next day
  Action settle;          // grants what is no item, and marks it as bought

  bool IsDue() const;      // not yet bought in this period
  bool IsOnOffer() const;  // is due, and nothing that only has traps which the player has already
  bool Check() const;      // is on offer, and the player has the coins
  // False, and nothing has happened, when Check says no.
  bool Do(UIUtilities::RewardOptions options = {}) const;
  // The same, but for showing the goods: what it returns does that. None when Check says no.
  Action Make(UIUtilities::RewardOptions options = {}) const;
};

}  // namespace game
