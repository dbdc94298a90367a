// The curves that tweens follow by name.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/Game.h"
#include "engine/assets/Asset.h"
#include "engine/base/Curve.h"

namespace game {

struct CurveItem {
  std::string name;
  Curve curve;
  FIELDS(CurveItem, name, curve)
};

class SaveableCurveListObject : public DataAsset {
 public:
  std::vector<CurveItem> animationCurves;
  FIELDS(SaveableCurveListObject, animationCurves)

  // None when no curve has the name.
  const Curve* GetNamedCurve(std::string_view name) const;
};

}  // namespace game
