#include "tutorial/views/TutorialTipsBar.h"

namespace game {

REGISTER_CLASS(TutorialTipsBar)

}  // namespace game
