// Helps where a server's JSON isn't made for records. Records themselves go through engine/base/Json.h.
#pragma once

#include <string>

namespace game {

class JsonUtil {
 public:
  // Makes one object, under the key "data", of an array of objects with one member each:
  // [{"English":"Hello"},{"Spanish":"Hola"}] becomes {"data":{"English":"Hello","Spanish":"Hola"}}.
  // Braces and brackets inside texts are changed too.
  static std::string PackJson(std::string json);
};

}  // namespace game
