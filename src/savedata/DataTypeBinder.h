// Earlier names of save classes, so that old archives still find theirs.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace game {

class DataTypeBinder {
 public:
  // The first registration of an earlier name counts.
  static void RegisterDataTypeChanged(const std::string& newType, const std::vector<std::string>& oldTypes);
  // Today's name of a stored class: the first earlier name that occurs in it is replaced.
  static std::string BindToType(std::string_view typeName);
  // True when the stored name means this class, under its own name or an earlier one.
  static bool Names(std::string_view storedName, std::string_view className);
};

class DataArchiveTypesChangedHistory {
 public:
  // Before the first archive is loaded.
  static void Init();
};

}  // namespace game
