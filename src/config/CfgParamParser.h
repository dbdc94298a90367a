// Reads the cells of tables, and values written like them.
//
// A cell of nested lists has one separator for each depth: with "&+*" the text 1*2+3*4&5*6 is a list of lists
// of pairs.
#pragma once

#include <string>
#include <string_view>

#include "config/ColumnTypes.h"

namespace game {

class CfgParamParser {
 public:
  // None when the cell can't be read. A blank one gives the type's default.
  template <class T>
  static std::optional<T> Parse(std::string_view cell, std::string_view separators) {
    T value{};
    std::string problem;
    if (!Parse(TypeOf<T>(), cell, separators, &value, problem)) return std::nullopt;
    return value;
  }

  // Reads into a value that holds its default. False, and the value is its default again, when the cell can't
  // be read. The problem says why, or what was read as 0 since it is no number.
  static bool Parse(const TypeInfo& type, std::string_view cell, std::string_view separators, void* value,
                    std::string& problem);

  // Whether a type expression, such as "LIST<VECTOR2INT>" or "int[]", stands for the type. Case and blanks
  // don't matter.
  static bool IsNamed(const TypeInfo& type, std::string_view expression);

  // The name that data uses for a class or enumeration. C++ keeps names that begin with an underscore and a
  // capital to itself: there the underscore stands at the end.
  static std::string DataName(const std::string& name);
};

}  // namespace game
