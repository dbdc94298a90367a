// The values of a power that traps get in the lab: data/AdditionalConfig/. The powers are in
// traps/powers/Powers.cpp.
#pragma once

#include <string>
#include <string_view>

#include "config/TrapGrowthTables.h"
#include "engine/assets/Asset.h"

namespace game {

class AdditionalPowerConfigBase : public DataAsset {
 public:
  AdditionalPowerInfo BaseInfo;  // its row in the table
  FIELDS(AdditionalPowerConfigBase)

  // A value for its description; empty for a name that it doesn't have.
  virtual std::string GetProperty(std::string_view property) const;
};

}  // namespace game
