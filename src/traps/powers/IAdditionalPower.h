// What a power does when a level begins. The table's column Processor names its class.
#pragma once

#include <memory>
#include <string_view>

#include "config/AdditionalPowerConfigBase.h"

namespace game {

class IAdditionalPower {
 public:
  virtual ~IAdditionalPower() = default;
  // None for an unknown name.
  static std::shared_ptr<IAdditionalPower> Make(std::string_view className);

  // False when these aren't the values of this power.
  virtual bool Init(std::shared_ptr<const AdditionalPowerConfigBase> info) = 0;
  // Tells the trap manager what holds for the kind.
  virtual void Apply(int trapID) = 0;
};

}  // namespace game
