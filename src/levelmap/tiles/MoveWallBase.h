// A wall that slides along its track, cell by cell, and turns back where it can't go on. Walls that stand
// one behind the other move as a train, whose leading end hurts and pushes what is in its way.
#pragma once

#include "core/roles/IAttacker.h"
#include "engine/scene/Component.h"
#include "levelmap/tiles/MoveTile.h"
#include "levelmap/tiles/Track.h"

namespace game {

struct TileInfo;

class MoveWallBase : public Component, public IAttacker {
 public:
  AttackObjectType attackObject() const override { return AttackObjectType::Wall; }

  // The map calls these: Init for all walls, then Link, then Tick in every fixed step.
  virtual void Init(MoveTile& record);
  virtual void Link();
  void Tick();

  // The walls behind it and ahead of it in its train, or none.
  MoveWallBase* LastWall() const { return m_lastWall; }
  MoveWallBase* NextWall() const { return m_nextWall; }
  void SetLastWall(MoveWallBase* wall);
  void SetNextWall(MoveWallBase* wall);
  bool IsHead() const { return !m_lastWall || !m_nextWall; }
  // Of its train: whether the whole track is straight, and what tells it from other trains.
  bool IsLineDirection() const { return Front().m_isLineDirection; }
  int ID() const { return Front().InstanceId(); }
  MoveTile* Record() const { return m_moveTile; }

  float Velocity = 0;  // units a second
  Int2 OriginPos;      // where it began

  void OnContactEnter(Collider& own, Collider& other) override;

 protected:
  virtual void OnFindNextTrack() {}
  virtual void OnMoveNextTile(Int2 /*cell*/) {}
  virtual void OnMoveToTarget() {}
  virtual void OnUpdatePos(float /*t*/) {}

  Track m_track;
  Int2 m_curPos;
  int m_moveDir = 1;  // along the track, or -1 against it

 private:
  const MoveWallBase& Front() const;
  void UpdateWallState();
  void FindPath();
  Int2 FindNextPoint(Int2 cell);
  void UpdatePos(float t, Int2 target, int dir);
  void MoveNextTile(Int2 from, Int2 to);
  Vec3 StepAhead() const;
  bool IsInItsWay(const Collider& other) const;
  void Hit(Collider& other);

  MoveTile* m_moveTile = nullptr;
  const TileInfo* m_info = nullptr;
  Ref<MoveWallBase> m_lastWall, m_nextWall;
  Int2 m_targetPos;
  float m_timer = 0, m_singleDuration = 1;
  bool m_isMove = false;           // a step is under way
  bool m_isMoveNextPoint = false;  // and more than half done
  bool m_isLock = false;           // its train moves it
  bool m_isLineDirection = false;
};

// Keeps facing the way it began.
class NormalMoveWall : public MoveWallBase {};

// Turns with its track.
class FixedDirMoveWall : public MoveWallBase {
 public:
  void Link() override;

 private:
  void OnMoveNextTile(Int2 cell) override;
  void OnUpdatePos(float t) override;
  void Turn(float share);

  std::optional<Track::Corner> m_corner;  // that it is in, in the direction of its journey
  bool m_hasMoved = false;
};

}  // namespace game
