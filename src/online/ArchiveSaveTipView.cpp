/*
 * Holds just the class registration of ArchiveSaveTipView, with no logic of its own.
 */
#include "online/ArchiveSaveTipView.h"

namespace game {

REGISTER_CLASS(ArchiveSaveTipView)

}  // namespace game
