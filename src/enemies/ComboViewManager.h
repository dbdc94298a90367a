#pragma once

#include "core/TSingleton.h"

namespace game {

// Where the level and the thieves report combos for a display. The game shows none: the total stays 0, and
// nothing opens "ComboView".
class ComboViewManager : public TSingleton<ComboViewManager> {
 public:
  void Init() {}
  void Clear() {}
  void UpdateCombo(int /*enemyID*/, int /*combo*/) {}
  void SettleCombo(int /*enemyID*/) {}
  void ClearCombo(int /*enemyID*/) {}
  int TotalCombo() const { return 0; }

 private:
  friend class TSingleton<ComboViewManager>;
  ComboViewManager() = default;
};

}  // namespace game
