/*
 * Finds curves by their exact name; of several with one name, the first counts.
 */
#include "fx/tweens/SaveableCurveListObject.h"

namespace game {

REGISTER_ASSET(SaveableCurveListObject)

const Curve* SaveableCurveListObject::GetNamedCurve(std::string_view name) const {
  // The result points into this list, so it holds only while the asset lives and the list stays
  // unchanged.
  for (const CurveItem& item : animationCurves)
    if (item.name == name) return &item.curve;
  return nullptr;
}

}  // namespace game
