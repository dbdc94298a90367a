/*
 * Marks an item as finished once its work has ended.
 */
#include "startup/ALoadingItem.h"

namespace game {

Routine ALoadingItem::Load() {
  co_await LoadImpl();
  SetProgress(1);
}

}  // namespace game
