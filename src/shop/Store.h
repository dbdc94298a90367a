#pragma once

#include <string>

#include "engine/base/Delegate.h"

namespace game {

// What is sold for money, by the key of its product. No store is connected: prices are shown, from the
// built-in resource "Config/Store", and nothing is charged.
struct Store {
  static constexpr const char *kVip = "tarnwick.vip", *kPiggybank = "tarnwick.piggybank",
                              *kRemoveAds = "tarnwick.noads", *kBreakTools = "tarnwick.tools";

  static float PriceOf(const std::string& key);  // 0 for one that isn't listed
  static std::string PriceText(const std::string& key);
  static std::string FormatPrice(float price);
  // The one place where a store would ask for the money. The grant runs when it has been paid.
  static void Buy(const std::string& key, const Delegate<void()>& grant);
};

}  // namespace game
