/*
 * Registers the notice, which asks to close after two seconds.
 */
#include "ui/ingame/notices/ReplaceTrapTips.h"

namespace game {

REGISTER_CLASS(ReplaceTrapTips)

}  // namespace game
