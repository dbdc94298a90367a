/*
 * Passes a cancel or a button press to the callback.
 */
#include "startup/menu/OpeningPanel.h"

namespace game {

REGISTER_CLASS(OpeningPanel)

void OpeningPanel::Cancel() {
  if (const Action callback = UIParameters().callback) callback();
}

}  // namespace game
