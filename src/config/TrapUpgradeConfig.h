// What the lab can raise on traps: data/TrapUpgradeConfigTable.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"

namespace game {

// What the lab can raise on a kind of trap.
struct TrapUpgradeConfig {
  // A field, and what each level adds to it.
  struct PropertyBundle {
    std::string Property;
    float UpgradeValue_1_10 = 0;
    float UpgradeValue_11_20 = 0;
    float UpgradeValue_21_30 = 0;
    FIELDS(PropertyBundle, Property, UpgradeValue_1_10, UpgradeValue_11_20, UpgradeValue_21_30)
  };
  // Fields that rise together.
  struct Property {
    std::string NameI18NKey;  // also the key of its saved level
    std::vector<PropertyBundle> Properties;
    FIELDS(Property, NameI18NKey, Properties)
  };

  std::vector<Property> Properties;
  FIELDS(TrapUpgradeConfig, Properties)
};

class TrapUpgradeConfigTable : public DataAsset {
 public:
  std::map<int, TrapUpgradeConfig> m_configs;  // by kind
  FIELDS(TrapUpgradeConfigTable, m_configs)

  static constexpr const char* kAddress = "TrapUpgradeConfigTable";

  bool IsContains(int id) const { return m_configs.contains(id); }
  // Of the trap's kind; none when it has none.
  const TrapUpgradeConfig* Get(int trapID) const;
};

}  // namespace game
