/*
 * Only registers the two receivers, whose behaviour is inline in their header.
 */
#include "level/scenery/AnimatorEventReceiver.h"

namespace game {

REGISTER_CLASS(AnimatorEventReceiver)
REGISTER_CLASS(CandyAnimatorEventReceiver)

}  // namespace game
