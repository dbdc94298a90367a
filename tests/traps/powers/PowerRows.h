#pragma once

namespace game {

// The rows of AdditionalPowerInfo.
enum Power {
  kSharp = 1,
  kSwift,
  kBargain,
  kHalfPrice,
  kSticky,
  kLight,
  kLucky,
  kBounty,
  kFiery,
  kFrosty,
  kPoisonous,
  kElectric,
  kUnbreakable,
  kRushHour,
  kCurse,
  kAgain,
  kInferno,
  kFree,
  kKnockOut
};

}  // namespace game
