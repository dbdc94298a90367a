/*
 * Reads and writes the preferences under fixed keys, with a fallback for each read. Booleans have
 * no form of their own and pass through the integer functions.
 */
#pragma once

#include <string>

#include "core/Game.h"
#include "engine/device/Preferences.h"

namespace game::Pellor {

// What the publisher layer keeps from run to run, among the player's preferences.
struct SharedData {
  // The values are stored under these texts, so changing one loses what players already have.
  struct DataKey {
    static constexpr const char* AdvertisingId = "PellorSDK.SharedData.AdvertisingId";
    static constexpr const char* Channel = "PellorSDK.SharedData.Channel";
    static constexpr const char* AbTestVersion = "PellorSDK.SharedData.AbTestVersion";
  };

  static void SetStringValue(const std::string& key, const std::string& value) {
    Preferences::SetText(key, value);
  }
  static std::string GetStringValue(const std::string& key, const std::string& absent = "") {
    return Preferences::GetText(key, absent);
  }
  static void SetIntValue(const std::string& key, int value) { Preferences::SetInt(key, value); }
  static int GetIntValue(const std::string& key, int absent = 0) { return Preferences::GetInt(key, absent); }
  static void SetBoolValue(const std::string& key, bool value) { SetIntValue(key, value); }
  // The fallback turns into 1 or 0 on the way, so true still compares equal to 1. A stored 2 would
  // read as false.
  static bool GetBoolValue(const std::string& key, bool absent = false) {
    return GetIntValue(key, absent) == 1;
  }
};

}  // namespace game::Pellor
