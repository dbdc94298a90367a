#include "level/scenery/FrozenSurface.h"

namespace game {

REGISTER_CLASS(FrozenSurface)

}  // namespace game
