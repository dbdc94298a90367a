#pragma once

#include <string>

#include "engine/base/Delegate.h"

namespace game {

// What is sold for money, by the key of its product. No store is connected: names and prices stand in the
// built-in resource "Config/Store", and nothing is charged.
struct Store {
  static constexpr const char *kVip = "tarnwick.vip", *kPiggybank = "tarnwick.piggybank",
                              *kRemoveAds = "tarnwick.noads", *kBreakTools = "tarnwick.tools";

  static float PriceOf(const std::string& key);  // 0 for one that isn't listed
  static std::string PriceText(const std::string& key);
  static std::string FormatPrice(float price);
  // Asks as a store would. The grant runs when the player agrees.
  static void Buy(const std::string& key, const Delegate<void()>& grant);
};

}  // namespace game
