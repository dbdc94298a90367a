#include "config/CfgTableRegistry.h"

namespace game {

REGISTER_ASSET(CfgTableRegistry)

}  // namespace game
