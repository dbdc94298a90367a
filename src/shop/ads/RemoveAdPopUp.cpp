/*
 * Runs the opener's callback on a yes and stays open.
 */
#include "shop/ads/RemoveAdPopUp.h"

namespace game {

REGISTER_CLASS(RemoveAdPopUp)

void RemoveAdPopUp::SureBtnClick() {
  if (const Action sure = UIParameters().sureCallback) sure();
}

}  // namespace game
