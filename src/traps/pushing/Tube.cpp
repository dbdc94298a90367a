/*
 * Carries passengers through a chain of straws. OnSetTilesInfo links a straw with its neighbours
 * on both sides; Inhale shrinks a target and puts it in the straw's queue, and OnFixedUpdate takes
 * it out when its time is up. processTransfer then hands it to the next straw, turns it round or
 * has it thrown out. The TransferInfo travels along, and the number of straws in its Passed list
 * sets how far and how hard the throw is.
 */
#include "traps/pushing/Tube.h"

#include "core/GameFunction.h"
#include "core/TransformExt.h"
#include "core/Walls.h"
#include "core/roles/IInhalable.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Time.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "levelmap/Tile.h"
#include "levelmap/tiles/MoveTile.h"
#include "levelmap/tiles/MoveWallBase.h"
#include "savedata/AchievementManager.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"
#include "traps/TrapTools.h"

namespace game {

REGISTER_CLASS(Tube)
REGISTER_ASSET(TrapInfo_Tube)
REGISTER_ASSET(TrapInfo_TubeI)
REGISTER_ASSET(TrapInfo_TubeL)

namespace {

constexpr float SCALE_DURATION = 0.2f;  // of being sucked in, and of being spat out
// Lies outside 0 to 1, so ShowProgress hides the bulge.
constexpr float kNoProgress = 999;

// The next wall of its train in that direction of the world.
const MoveWallBase* WallBeside(const MoveTile& moving, Vec3 dir) {
  const Vec3 side = GameFunction::NearestDir(dir, moving.tile);
  // In the tile's own axes the next wall is ahead and the last one behind; to the sides a train
  // has no neighbour.
  if (side == Vec3::Forward()) return moving.MoveWallComponent->NextWall();
  return side == -Vec3::Forward() ? moving.MoveWallComponent->LastWall() : nullptr;
}

Tube* TubeOn(Int2 cell) {
  const TrapMapUnit* traps = TrapManager::Instance().GetTrapMapUnit(cell);
  return traps && traps->WallTrap.back() ? traps->WallTrap.back()->As<Tube>() : nullptr;
}

}  // namespace

float Tube::TransferInfo::StartTime() const {
  return EnterTimeStamp + (Passed.size() < 2 ? SCALE_DURATION : 0);
}

// The chain

void Tube::OnSetTilesInfo(bool isPlace, const std::vector<Int2>&) {
  if (isPlace) {
    m_nextTube = getDirTube(false);
    m_lastTube = getDirTube(true);
  }
  // The neighbours do not search again, so their side of the link is set from here. On removal
  // this needs the stored links, which is why they are cleared last.
  if (m_nextTube) m_nextTube->m_lastTube = isPlace ? this : nullptr;
  if (m_lastTube) m_lastTube->m_nextTube = isPlace ? this : nullptr;
  if (!isPlace) m_nextTube = m_lastTube = nullptr;
}

bool Tube::IsJoined() const { return getDirTube(false) || getDirTube(true); }

Tube* Tube::getDirTube(bool isEnter) const {
  const Vec3 dir = (isEnter ? enterPoint : exitPoint)->Forward();
  // An exit joins only an entrance that looks back at it, and an entrance only such an exit.
  const auto facing = [isEnter](const Tube& other) {
    return (isEnter ? other.exitPoint : other.enterPoint)->Forward();
  };
  const Int2 cell = MapCellAt(GetTransform().Position());
  const Tile* tile = MapTile(cell);
  if (!tile) return nullptr;
  if (tile->moveTile) {
    const MoveWallBase* wall = WallBeside(*tile->moveTile, dir);
    Tube* other = wall ? TubeOn(MapCellAt(wall->GetTransform().Position())) : nullptr;
    // Each direction is taken in the axes of its own wall, so two walls of a train can be joined
    // even where they are not in line.
    const Vec3 back = -GameFunction::NearestDir(dir, tile->moveTile->tile);
    return other && GameFunction::NearestDir(facing(*other), &wall->GetTransform()) == back ? other : nullptr;
  }
  const Tile* beside = MapTile(cell + CellStep(dir));
  Tube* other = beside && !beside->moveTile ? TubeOn(cell + CellStep(dir)) : nullptr;
  return other && facing(*other) == -dir ? other : nullptr;
}

bool Tube::checkExitWall(Vec3 dir) const {
  const Int2 cell = MapCellAt(GetTransform().Position());
  const Tile* tile = MapTile(cell);
  // No tile counts as shut, here and beside, so nobody is spat off the map.
  if (!tile) return true;
  if (const MoveTile* moving = tile->moveTile)
    return WallBeside(*moving, dir) || Physics::Raycast(moving->tile->Position(), dir, 0.6f, WallMask());
  const Tile* beside = MapTile(cell + CellStep(dir));
  return !beside || beside->IsWall();
}

// Sucking in

bool Tube::OnTrapTrigger(SceneObject& other, SceneObject& triggerObject, bool isEnter) {
  const auto times = m_limitRecord.find(other.InstanceId());
  // Each straw keeps its own count: with a limit of 2 it refuses the third try, while another
  // straw may still take the same thief.
  if (times != m_limitRecord.end() && times->second >= Config<TrapInfo_Tube>().EnterTimesLimit) return false;
  return TrapBase::OnTrapTrigger(other, triggerObject, isEnter);
}

void Tube::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  m_inhaleCount = 0;
  PlaySound(AudioType::trap_effect_pipesuck);
}

void Tube::BackStateEnter() {
  TrapBase::BackStateEnter();
  DurationEffect->SetActive(false);
  if (m_inhaleCount > 5) AchievementManager::Instance().UnlockAchivement(AchievementType::INHALE);
}

void Tube::ExecuteObjectsInTrigger() {
  for (const auto& target : Targets(m_inTrapTriggerGameObjects)) {
    OnAttackEnemy(*target);
    // Whoever cannot be inhaled, or refuses, is still attacked but never enters the queue; Release
    // relies on that when it uses IInhalable unchecked.
    if (auto* passenger = target->Get<IInhalable>(); passenger && passenger->Inhale()) Inhale(*target);
  }
  TrapBase::ExecuteObjectsInTrigger();
}

void Tube::Inhale(SceneObject& object) {
  ++m_limitRecord[object.InstanceId()];
  ++m_inhaleCount;
  const Ref<Transform> body = &object.GetTransform();
  StopTween(*body, TweenValue::Scale);  // it may still be growing from its last journey
  m_inTubeObject.push_back({.Object = &object,
                            .EnterTimeStamp = Time::Now(),
                            .Passed = {this},
                            .OriginScale = body->LocalScale()});
  DoScale(*body, {}, SCALE_DURATION).SetIsFixedUpdate(true);
  // Once inside, the body waits far below the level until Release sets its place. It may be gone
  // before the tween ends, hence the check.
  DoTranslate(*body, enterPoint->Position(), SCALE_DURATION).SetIsFixedUpdate(true).OnCompleted([body] {
    if (body) TransformExt::SetPositionY(*body, -999);
  });
}

// The journey

Tube::TransferInfo Tube::TakeFirst() {
  TransferInfo first = std::move(m_inTubeObject.front());
  m_inTubeObject.pop_front();
  return first;
}

void Tube::OnFixedUpdate() {
  // Only the front is looked at, so passengers leave in the order they came. It is taken out
  // before it is processed, because a turn puts it back into this same queue, with a new time
  // stamp that ends the loop.
  while (!m_inTubeObject.empty() &&
         Time::Now() >= m_inTubeObject.front().StartTime() + Config<TrapInfo_Tube>().TransportDuration)
    processTransfer(TakeFirst());
}

void Tube::transfer(TransferInfo info) {
  info.Passed.emplace_back(this);
  info.EnterTimeStamp = Time::Now();
  m_inTubeObject.push_back(std::move(info));
}

void Tube::processTransfer(TransferInfo info) {
  if (!info.Object) return;
  const Transform& mouth = info.IsForward ? *exitPoint : *enterPoint;
  Tube* following = info.IsForward ? m_nextTube : m_lastTube;
  // If A, B, C and D form a ring and a journey began in A, D finds A in Passed and lets the
  // passenger out in its own cell, instead of sending him round for ever.
  const bool isRound =
      following && std::ranges::any_of(info.Passed, [&](const auto& passed) { return passed == following; });
  if (following && !isRound) {
    following->transfer(info);
  } else if (!following && !checkExitWall(mouth.Forward())) {
    Release(info, mouth.Position(), mouth.Forward());
  } else if (isRound || info.HasTurned) {
    ReleaseInOwnCell(info);
  } else {
    // Passed must be emptied, or the straws on the way back would look like a full round. From A
    // to B with B's exit shut, it becomes B, then B and A, and he leaves A's entrance with two
    // straws to his credit. If that is shut as well, HasTurned prevents a second turn.
    info.Passed.clear();
    info.IsForward = !info.IsForward;
    info.HasTurned = true;
    transfer(info);
  }
  AchievementManager::Instance().AddStats(AchievementStatType::TUBE_TRANSFER_DISTANCE, 1);
}

void Tube::Release(const TransferInfo& info, Vec3 place, Vec3 direction) {
  const auto& config = Config<TrapInfo_Tube>();
  const auto tubes = static_cast<float>(info.Passed.size());
  Transform& body = info.Object->GetTransform();
  StopAllTweenImmediately(body);  // it may still be on its way in
  body.SetPosition(place);
  DoScale(body, info.OriginScale, SCALE_DURATION).SetIsFixedUpdate(true);
  // With a Displacement of 1, three straws throw 2.45 far, with three times the Damage and a range
  // of 1 + 1.5 * 2 = 4. The maximum keeps a small Displacement from giving a negative distance.
  info.Object->Get<IInhalable>()->Throw(
      direction, std::max(0.0f, config.Displacement * tubes - 0.55f), GetFinalDamage(config.Damage * tubes),
      config.BaseDamageRange + config.UnitDamageRange * (tubes - 1), config.ShootVelocity, this);
  restartCooling();
  PlaySound(AudioType::trap_effect_pipespit);
}

// Towards an open side if there is one: that is where the returning wall then pushes it out.
void Tube::ReleaseInOwnCell(const TransferInfo& info) {
  if (!info.Object) return;
  const auto open =
      std::ranges::find_if(Tile::wallDiractions, [this](Vec3 side) { return !checkExitWall(side); });
  // With no open side he comes out in the middle, without a direction. Otherwise 0.45 of a cell
  // keeps him just inside this one.
  const Vec3 side = open == Tile::wallDiractions.end() ? Vec3() : *open;
  Release(info, GetTransform().Position() + side * (0.45f * CellSize()), side);
}

void Tube::DestroyTrap(bool isSold) {
  if (IsDestroy()) return;
  TrapBase::DestroyTrap(isSold);
  // Nobody may stay behind, shrunk and out of the level. With one end open, a passenger who turns
  // goes back into the queue, and the next pass sends him out or on, so the loop ends.
  const bool isShutIn = checkExitWall(exitPoint->Forward()) && checkExitWall(enterPoint->Forward());
  while (!m_inTubeObject.empty()) isShutIn ? ReleaseInOwnCell(TakeFirst()) : processTransfer(TakeFirst());
}

void Tube::OnDestroy() {
  TrapBase::OnDestroy();
  m_moveSfx.Stop();
}

// What is seen and heard

void Tube::OnUpdate() {
  const float duration = Config<TrapInfo_Tube>().TransportDuration;
  if (m_isInOverview)
    return ShowProgress((Time::Now() - m_overViewTempTimestamp - SCALE_DURATION) / duration);
  // Only a straw that no other leads into sucks anybody in.
  trigger->SetActive(!m_lastTube);
  if (m_inTubeObject.empty()) {
    m_moveSfx.Stop();
    return ShowProgress(kNoProgress);
  }
  const TransferInfo& first = m_inTubeObject.front();
  const float share = (Time::Now() - first.StartTime()) / duration;
  // On the way back the bulge runs from exit to entrance. Before StartTime the share is negative,
  // which gives a value outside 0 to 1 in both directions and hides it.
  ShowProgress(first.IsForward ? share : 1 - share);
  if (!m_moveSfx) m_moveSfx = LastingSound(AudioType::trap_effect_pipemove);
}

void Tube::ShowProgress(float progress) {
  const bool isInside = progress >= 0 && progress <= 1;
  bulge->Owner().SetActive(isInside);
  if (!isInside) return;
  const Vec3 mouth = (progress < 0.5f ? enterPoint : exitPoint)->LocalPosition();
  // Goes through the middle, so that it follows a bend too: 0 is the entrance, 0.25 halfway in,
  // 0.5 the centre and 1 the exit.
  bulge->SetLocalPosition(Lerp(Vec3(0, mouth.y, 0), mouth, std::abs(2 * progress - 1)));
}

void Tube::ShowOverviewAttack() {
  m_overViewTempTimestamp = Time::Now();
  TrapBase::ShowOverviewAttack();
  m_isActive = true;
}

}  // namespace game
