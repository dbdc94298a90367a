/*
 * Moves walls along their tracks in steps of one cell. Init puts a wall into its cell and Link
 * ties it to the one ahead, so the Inits of all walls have to come first. In Tick an end of the
 * train picks the next cell, and UpdatePos carries the step from wall to wall, each follower
 * heading for the cell that the one before it leaves. Cells change hands at half of a step, but
 * m_curPos changes at its end.
 */
#include "levelmap/tiles/MoveWallBase.h"

#include "config/GlobalSetting.h"
#include "config/TileTables.h"
#include "core/GameFunction.h"
#include "core/roles/IPushed.h"
#include "engine/animation/Animator.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "levelmap/TerrainManager.h"
#include "levelmap/tiles/BreakableBlock.h"

namespace game {

REGISTER_CLASS(NormalMoveWall)
REGISTER_CLASS(FixedDirMoveWall)

namespace {
constexpr int kFrontSide = 0, kBackSide = 2;

Tile& TileUnderWall(Int2 cell) { return *TerrainManager::Instance().Tiles[cell]; }
}  // namespace

void MoveWallBase::Init(MoveTile& record) {
  auto& map = TerrainManager::Instance();
  m_moveTile = &record;
  OriginPos = m_curPos = m_targetPos = map.Position2GridIndex(GetTransform().Position(), true);
  const auto& kinds = map.TerrainTiles[m_curPos]->TileInfos;
  m_info = kinds[TileLayer::Upper];
  m_track = Track(kinds[TileLayer::Base] && kinds[TileLayer::Base]->IsMoveTrack ? TileLayer::Base
                                                                                : TileLayer::Upper);
  Velocity = m_info->MoveSpeed;
  m_singleDuration = map.Size / Velocity;
  // m_track has to be set before this, because FixedDirMoveWall looks up its corner from within
  // the call.
  MoveNextTile(m_curPos, m_curPos);

  auto& body = Owner().Add<RigidBody>();
  body.SetKinematic(true);
  body.SetUseGravity(false);
  auto& trigger = Owner().Add<BoxCollider>();
  // The size is local, so the division leaves a box one unit wide in the world: a scale of 0.5
  // gives 2. Only x is read, which needs an even scale.
  trigger.SetSize(Vec3::One() / GetTransform().WorldScale().x);
  trigger.SetTrigger(true);
  if (const auto direction = m_track.Direction(m_curPos)) GetTransform().SetForward(*direction);
  m_isLineDirection = m_track.IsStraight(m_curPos);
}

void MoveWallBase::Link() {
  const Int2 cell = m_moveTile->GetIndex();
  if (!Vector2IntExt::IsValid(cell)) return Log::Error("({0}, {1}) ,移动地块越界", cell.x, cell.y);
  if (!TileUnderWall(cell).IsTrack) return Log::Error("({0}, {1}) ，没有轨道", cell.x, cell.y);
  const auto ahead = m_track.Ahead(m_curPos);
  if (!ahead || !TileUnderWall(*ahead).moveTile) return;
  MoveWallBase* next = TileUnderWall(*ahead).moveTile->MoveWallComponent;
  // The later wall takes over the back link, while the earlier one keeps its m_nextWall and is
  // left linked one way only.
  if (next->LastWall()) Log::Error("({0}, {1})处,lastWall产生冲突", ahead->x, ahead->y);
  SetNextWall(next);
  next->SetLastWall(this);
}

void MoveWallBase::SetLastWall(MoveWallBase* wall) {
  m_lastWall = wall;
  UpdateWallState();
}

void MoveWallBase::SetNextWall(MoveWallBase* wall) {
  m_nextWall = wall;
  UpdateWallState();
}

// No trap fits between two walls of a train.
void MoveWallBase::UpdateWallState() {
  if (!Vector2IntExt::IsValid(m_moveTile->GetIndex())) return Log::Error("越界");
  m_moveTile->SetIsHold_Wall(kBackSide, m_lastWall ? HoldType::None : HoldType::Empty);
  m_moveTile->SetIsHold_Wall(kFrontSide, m_nextWall ? HoldType::None : HoldType::Empty);
}

const MoveWallBase& MoveWallBase::Front() const {
  // A train that fills a closed track has none.
  const MoveWallBase* front = this;
  for (size_t left = TerrainManager::Instance().MoveTileComponentList.size(); left > 0 && front->m_nextWall;
       --left)
    front = front->m_nextWall;
  return *front;
}

void MoveWallBase::Tick() {
  // Either end may drive the train. UpdatePos locks the walls it moves, so the far end waits until
  // the step is over; the driver lifts its own lock below, or its next Tick would do nothing.
  if (m_isLock || !IsHead()) return;
  if (!m_isMove) return FindPath();
  m_timer += Time::FixedDelta();
  UpdatePos(m_timer / m_singleDuration, m_targetPos, m_moveDir);
  m_isLock = false;
}

void MoveWallBase::FindPath() {
  const Int2 next = FindNextPoint(m_curPos);
  // With no way on, next is the wall's own cell, which holds its own record, so this also covers a
  // blocked wall: it turns and tries again in a later Tick.
  if (TileUnderWall(next).moveTile) {
    m_moveDir = -m_moveDir;
    return;
  }
  m_timer = 0;
  m_isMoveNextPoint = false;
  m_targetPos = next;
  m_isMove = true;
  OnFindNextTrack();
}

// Turns round where the track ends. The cell itself when it leads nowhere.
Int2 MoveWallBase::FindNextPoint(Int2 cell) {
  // Each failure flips m_moveDir: success at the second try leaves the wall reversed, two failures
  // give back the old direction.
  for (int attempt = 0; attempt < 2; ++attempt, m_moveDir = -m_moveDir) {
    const auto next = m_moveDir == 1 ? m_track.Ahead(cell) : m_track.Behind(cell, true);
    if (next && !TileUnderWall(*next).IsWall()) return *next;
  }
  return cell;
}

void MoveWallBase::UpdatePos(float t, Int2 target, int dir) {
  m_moveDir = dir;
  m_isLock = true;
  GetTransform().SetPosition(Lerp(TileUnderWall(m_curPos).WallPos(), TileUnderWall(target).WallPos(), t));
  // Once in each step: with m_singleDuration 0.5 and fixed steps of 0.02 it happens at the 13th,
  // where t is 0.52.
  if (t > 0.5f && !std::exchange(m_isMoveNextPoint, true)) MoveNextTile(m_curPos, target);

  // Where tracks join, only the wall that is linked both ways follows.
  MoveWallBase* follower = dir >= 1 ? m_lastWall : m_nextWall;
  // The follower comes after MoveNextTile: this wall must empty its cell before the next one
  // enters, or it would wipe out the newcomer's record. m_curPos is still the cell being left.
  if (follower && (dir >= 1 ? follower->m_nextWall : follower->m_lastWall) == this)
    follower->UpdatePos(t, m_curPos, dir);
  if (t >= 1) {
    m_timer = 0;
    m_isMoveNextPoint = m_isLock = m_isMove = false;
    m_curPos = target;
    OnMoveToTarget();
  }
  OnUpdatePos(t);
}

void MoveWallBase::MoveNextTile(Int2 from, Int2 to) {
  TileUnderWall(from).moveTile = nullptr;
  TileUnderWall(to).moveTile = m_moveTile;
  const EditorTileGrid& described = TerrainManager::Instance().TerrainTiles;
  // Copied, then cleared: at the start, when both are one cell, it is left without them.
  described[to]->moveTile = described[from]->moveTile;
  described[to]->Data[EditorTile::kMoveWallData] = described[from]->Data[EditorTile::kMoveWallData];
  described[from]->moveTile = nullptr;
  described[from]->Data[EditorTile::kMoveWallData] = nullptr;
  OnMoveNextTile(to);
}

Vec3 MoveWallBase::StepAhead() const { return StepDirection(m_targetPos - m_curPos); }

void MoveWallBase::OnContactEnter(Collider& own, Collider& other) {
  // Contacts of the traps that it carries come here too.
  if (&own.Owner() == &Owner() && m_isMove && IsInItsWay(other)) Hit(other);
}

bool MoveWallBase::IsInItsWay(const Collider& other) const {
  const bool isLeading = m_moveDir >= 1 ? !m_nextWall : !m_lastWall;
  // At the same height, a body 1 ahead and 0.5 aside is at about 27 degrees and is hit; 0.5 ahead
  // and 1 aside makes 63, and it isn't.
  return isLeading && Angle(StepAhead(), other.GetTransform().Position() - GetTransform().Position()) <= 45;
}

void MoveWallBase::Hit(Collider& other) {
  if (const auto* block = other.GetComponent<BreakableBlock>(); block && block->IsSafeFromWalls()) return;
  auto* pushed = other.GetComponent<IPushed>();
  if (auto* damageable = other.GetComponent<IDamageable>())
    damageable->GetDamage((pushed ? pushed->BlowShare() : 1) * m_info->hasDamage, this);
  if (pushed) pushed->Pushed(StepAhead(), Velocity * GlobalSetting::Get().MoveTileHitDistanceFactor, this);
}

void FixedDirMoveWall::Link() {
  MoveWallBase::Link();
  OnMoveNextTile(m_curPos);
  Turn(0.5f);
}

void FixedDirMoveWall::OnMoveNextTile(Int2 cell) {
  m_corner = m_track.CornerAt(cell);
  // Against the track, a corner from +z to +x is entered heading -x and left heading -z. Turn
  // multiplies by m_moveDir again, so the wall faces along the track and backs through.
  if (m_corner && m_moveDir == -1) m_corner = Track::Corner{-m_corner->end, -m_corner->start};
}

// It is half turned in the middle of the corner's cell.
void FixedDirMoveWall::OnUpdatePos(float t) {
  if (!std::exchange(m_hasMoved, true))
    if (auto* animator = GetComponentInChildren<Animator>()) animator->SetEnabled(true);
  // The corner changes at half of the step, so the share runs from 0.5 to 1 while leaving a cell
  // and from 0 to 0.5 while entering the next: t 0.2 gives 0.7, t 0.6 gives 0.1.
  Turn(t > 0.5f ? Clamp01(t) - 0.5f : t + 0.5f);
}

void FixedDirMoveWall::Turn(float share) {
  // After a corner it faces exactly along the track, where the last step has left it a little short.
  if (m_corner)
    GetTransform().SetForward(Slerp(m_corner->start, m_corner->end, share) * static_cast<float>(m_moveDir));
  else
    GetTransform().SetForward(GameFunction::NearestDir(GetTransform().Forward(), nullptr, true));
}

}  // namespace game
