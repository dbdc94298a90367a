// How new units make their entrance. They stand still until it is over.
#pragma once

#include <functional>
#include <map>
#include <memory>

#include "core/TSingleton.h"
#include "engine/base/Math.h"

namespace game {

class AutoShow;
class EnemyController;
class EnemyShowItemBase;

class EnemyShow : public TSingleton<EnemyShow> {
 public:
  // The ids of the shows. Any other counts as none.
  static constexpr int kBornProp = -1;  // out of the scene's prop at that cell; without one, kJump
  static constexpr int kNone = 0, kFallDown = 1, kGrow = 2, kJump = 3;

  ~EnemyShow();

  // For each level and stage: finds the props below the scene's "EnemyBornRoot".
  void Init();
  // A unit with a timeline of its own plays that in place of any show but none. The callback may be none.
  void Display(int id, EnemyController& enemy, Vec3 pos, std::function<void()> callback);
  void Clear();

 private:
  friend class TSingleton<EnemyShow>;
  EnemyShow();

  std::map<int, std::unique_ptr<EnemyShowItemBase>> m_shows;
  std::unique_ptr<EnemyShowItemBase> m_timelineShow;
  std::map<Int2, std::shared_ptr<AutoShow>> m_props;  // by their cells
};

}  // namespace game
