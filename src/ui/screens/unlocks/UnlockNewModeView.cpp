/*
 * Registers the view, whose behaviour comes from UnlockPopup.
 */
#include "ui/screens/unlocks/UnlockNewModeView.h"

namespace game {

REGISTER_CLASS(UnlockNewModeView)

}  // namespace game
