#pragma once

#include <string_view>

namespace engine {

class YamlReader;
struct Yaml;

// For transforms that templates place by values of their own, written in small letters like "position".
class TemplatePlace {
 public:
  virtual ~TemplatePlace() = default;
  // False when it has no value of that name.
  virtual bool ReadPlace(std::string_view name, YamlReader& reader, const Yaml& value) = 0;
};

}  // namespace engine
