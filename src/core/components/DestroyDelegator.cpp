/*
 * Registers the component, whose one task, raising its event on destruction, is done in the
 * header.
 */
#include "core/components/DestroyDelegator.h"

namespace game {

REGISTER_CLASS(DestroyDelegator)

}  // namespace game
