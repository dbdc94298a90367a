// Records to JSON and back, by their declared fields.
//
//   std::string text = ToJson(request);
//   FromJson(answer, respond);
//
// Fields stand in the order of their declaration, enumerations as numbers. An optional field without a value
// is left out.
#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/base/Reflection.h"

namespace engine {

class JsonError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

std::string ToJson(const void* value, const TypeInfo& type);
void FromJson(std::string_view text, void* value, const TypeInfo& type);

template <class T>
std::string ToJson(const T& value) {
  return ToJson(&value, TypeOf<T>());
}

// Throws JsonError when the text isn't JSON, and leaves the value as it was. Keys that the record doesn't
// have are ignored; a field that is missing or of another type in the text keeps its value.
template <class T>
void FromJson(std::string_view text, T& value) {
  FromJson(text, &value, TypeOf<T>());
}

}  // namespace engine
