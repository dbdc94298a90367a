// The entrances that a unit can make. Each ends by enabling the unit and calling back.
#pragma once

#include <deque>
#include <functional>
#include <memory>

#include "core/Game.h"
#include "engine/base/Math.h"
#include "engine/scene/Object.h"
#include "engine/scene/Routine.h"

namespace game {

class EnemyController;

using ShowCallback = std::function<void()>;

// Enables the unit, and calls back.
void EndShow(EnemyController& enemy, const ShowCallback& callback);

class EnemyShowItemBase {
 public:
  virtual ~EnemyShowItemBase() = default;
  // To be run on the unit.
  virtual Routine Show(Ref<EnemyController> enemy, Vec3 pos, ShowCallback callback) = 0;
};

class FallDownShow : public EnemyShowItemBase {
 public:
  Routine Show(Ref<EnemyController> enemy, Vec3 pos, ShowCallback callback) override;
};

class BiggerShow : public EnemyShowItemBase {
 public:
  Routine Show(Ref<EnemyController> enemy, Vec3 pos, ShowCallback callback) override;
};

class JumpFromGroundShow : public EnemyShowItemBase {
 public:
  Routine Show(Ref<EnemyController> enemy, Vec3 pos, ShowCallback callback) override;
};

// The unit's own ShowTimeline.
class TimelineShow : public EnemyShowItemBase {
 public:
  Routine Show(Ref<EnemyController> enemy, Vec3 pos, ShowCallback callback) override;
};

// A prop of the scene brings one unit after the other: its state "show" carries the unit at its child
// "Enemy", and "back" gets it ready for the next.
class AutoShow : public std::enable_shared_from_this<AutoShow> {
 public:
  explicit AutoShow(Animator& animator);
  // False when the prop is gone, or switched off.
  bool Show(EnemyController& enemy, ShowCallback callback);

 private:
  struct Waiting {
    Ref<EnemyController> enemy;
    ShowCallback callback;
    bool IsThere() const;
  };

  // On the prop, so that it goes on whatever becomes of a unit.
  static Routine Serve(std::shared_ptr<AutoShow> self);
  bool IsPlaying(std::string_view state) const;

  Ref<Animator> m_animator;
  std::deque<Waiting> m_enemyQueue;
  RoutineHandle m_serving;
};

}  // namespace game
