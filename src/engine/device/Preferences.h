// Small values that outlive a run, each under a text key. They are written to the player's data folder at
// once.
#pragma once

#include <string>

namespace engine {

class Preferences {
 public:
  // The default when nothing of this type stands under the key.
  static int GetInt(const std::string& key, int absent = 0);
  static float GetFloat(const std::string& key, float absent = 0);
  static std::string GetText(const std::string& key, const std::string& absent = "");

  static void SetInt(const std::string& key, int value);
  static void SetFloat(const std::string& key, float value);
  static void SetText(const std::string& key, const std::string& value);

  static bool Has(const std::string& key);
  static void Remove(const std::string& key);
  static void RemoveAll();
};

}  // namespace engine
