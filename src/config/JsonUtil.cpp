/*
 * Turns a list of one-member objects into a single object by plain text replacement, without
 * parsing the JSON.
 */
#include "config/JsonUtil.h"

#include <algorithm>

namespace game {

std::string JsonUtil::PackJson(std::string json) {
  // Empty objects go first, with their comma: once the braces are stripped, only a stray comma
  // would be left of them.
  for (size_t at; (at = json.find(",{}")) != std::string::npos;) json.erase(at, 3);
  std::erase_if(json, [](char c) { return c == '{' || c == '}'; });
  std::replace(json.begin(), json.end(), '[', '{');
  std::replace(json.begin(), json.end(), ']', '}');
  return "{\"data\":" + json + "}";
}

}  // namespace game
