/*
 * Registers the view's class; its behaviour is defined in the header.
 */
#include "online/cloud/ArchiveSaveTipView.h"

namespace game {

REGISTER_CLASS(ArchiveSaveTipView)

}  // namespace game
