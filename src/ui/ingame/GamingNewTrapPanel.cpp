/*
 * Registers the view; its motion comes from PlainView.
 */
#include "ui/ingame/GamingNewTrapPanel.h"

namespace game {

REGISTER_CLASS(GamingNewTrapPanel)

}  // namespace game
