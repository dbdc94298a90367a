// How a unit moves: one node chooses its velocity, two carry it out, and one keeps it out of walls.
#pragma once

#include <optional>

#include "enemies/behaviour/BehaviorTree.h"

namespace game::Enemy::Behaviors {

// Turns it towards its next position and sets it going.
class Walk : public BT::Node {
  Status Execute() override;
  float PlayAnimation();
  bool MayStep(Vec3 step) const;
  void GiveWay(Vec3 forward);
};

// Succeeds when a skill moves the unit in this step.
class OverrideTranslate : public BT::Node {
  Status Execute() override;
};

// Gravity, and the ground.
class VerticalMove : public BT::Node {
  Status Execute() override;
};

// With or against the wind, and up to walls.
class HorizontalMove : public BT::Node {
  Status Execute() override;
  Vec3 InWind(Vec3 velocity) const;
  bool IsWallNear(Vec3 way);
  bool MoveAxis(Vec3 way);

  // Room without walls, which holds until any wall changes.
  Bounds m_clear;
  unsigned m_wallChanges = 0;
};

// A unit that can't get out of a wall dies.
class CollideWithWall : public BT::Node {
  Status Execute() override;
  bool IsInWall(Vec3 point);
  Vec3 GetWallPushedPos(Vec3 direction);

  static constexpr float SelfKillDuration = 5;
  float m_timer = 0;
  std::optional<Vec3> m_lastClear;

  // The last look for a wall above a place, which holds until any wall changes.
  struct {
    Vec3 from;
    unsigned wallChanges = 0;
    bool isWall = false;
  } m_look;
};

// Rays from a unit's feet begin this much higher: on the ground they would only graze the walls' undersides.
constexpr Vec3 kAnkle{0, 0.02f, 0};
// Whether the unit's body, moved by offset, has a wall right before it.
bool IsWallAhead(const EnemyController& unit, Vec3 direction, Vec3 offset = {});

}  // namespace game::Enemy::Behaviors
