/*
 * Sets the mask at the local position its parameters give.
 */
#include "ui/ingame/placing/TrapMask.h"

namespace game {

REGISTER_CLASS(TrapMask)

void TrapMask::Init() { GetTransform().SetLocalPosition(UIParameters().targetPos); }

}  // namespace game
