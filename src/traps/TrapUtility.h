// Puts elements on a trap's areas, and tells which it has.
#pragma once

#include <vector>

#include "core/ChemistryTypes.h"

namespace game {

class ElementContainer;
class TrapBase;

namespace TrapUtility {

// A new container on each damage area, or on each trigger area; with isCheckSameType only on those that hold
// no such element yet. The caller sets their flags and data.
std::vector<ElementContainer*> AttackElementToTrigger(TrapBase& trap, ElementType elementType, bool isDamage,
                                                      bool isCheckSameType);
// Below the root, depth first.
std::vector<ElementType> GetElementInChildren(const Transform& root);
bool IsContainElement(const Transform& root, ElementType elementType);

}  // namespace TrapUtility

}  // namespace game
