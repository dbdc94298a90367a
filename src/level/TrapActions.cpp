/*
 * Decides what the player may do with traps and carries it out. Each Check function returns the
 * first reason against an action, or None, and the matching action runs that check itself before
 * it changes anything. Coins come from the level's logic, and lessons restrict standing traps
 * through TrapOperatorMask. The turning functions try quarter turns on the trap itself and, for
 * traps that push, measure how much longer the thieves' way becomes.
 */
#include "level/TrapActions.h"

#include <ranges>

#include "config/EnemyGenerateContainer.h"
#include "core/GlobalInfos.h"
#include "core/MathExt.h"
#include "core/events/TrapEvent.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "level/OperatorMaskEnum.h"
#include "levelmap/TerrainManager.h"
#include "levelmap/paths/PathPlan.h"
#include "levelmap/paths/PathfindingGraphManager.h"
#include "savedata/GameDataTool.h"
#include "traps/TrapBase.h"
#include "traps/TrapInfoConfigManager.h"
#include "traps/TrapManager.h"
#include "traps/pushing/Tube.h"

namespace game {

namespace {

using enum TrapRefusal;

bool CanPay(int price) { return GlobalInfos::Get(LevelLogicAttribute::Coins) >= price; }

// What holds for all that is done with a trap that stands.
TrapRefusal CheckOperation(const TrapBase& trap, OperatorMaskEnum allowed, TrapOperation forbidden) {
  // A mask of -1 has every bit set and so allows each operation. The trap's own OperationMask
  // works the other way round: a flag in it forbids.
  const bool isAllowed = LevelManager::Instance().TrapOperatorMask & static_cast<int>(allowed);
  return isAllowed && !EnumExt::Contains(trap.OperationMask, forbidden) ? None : Forbidden;
}

int UpgradePrice(const TrapBase& trap, bool isFree) {
  return isFree ? 0 : TrapManager::Instance().GetTrapUpgradePrice(trap);
}

bool Fits(TrapBase& trap) { return trap.CheckValid() == PlaceValidType::Success; }

bool IsPushing(const TrapBase& trap) {
  const auto is = [&](TrapType kind) { return EnumExt::Contains(trap.Info->BaseInfo.Type, kind); };
  return is(TrapType::Displacement) && !is(TrapType::Control);
}

// To the goal of the thieves who come next.
std::shared_ptr<const PathPlan> WayToCandy() {
  const auto graph = PathfindingGraphManager::Instance().GetCurrLevelGraphInfo(1);
  const auto* waves = GlobalInfos::Get(LevelLogicAttribute::EnemyGenerateContainer);
  // Before the first round the current one may be 0, and then the wave of round 1 is used.
  const int wave = std::max(GlobalInfos::Get(LevelLogicAttribute::CurrentRound), 1);
  const EnemyGenerateRoundInfo* round = waves ? waves->GetRound(wave) : nullptr;
  // One outside the map names a route instead.
  const bool isKnown = graph && round && !round->TargetPoint.empty() &&
                       TerrainManager::Instance().GetTile(round->TargetPoint[0]);
  return isKnown ? PathPlan::To(round->TargetPoint[0], *graph, {}) : nullptr;
}

bool IsOnWall(const TrapBase& trap) { return EnumExt::Contains(trap.Info->BaseInfo.Type, TrapType::OnWall); }

// Where the weakest push ends: before a wall, or in the depth.
Int2 PushedTo(Int2 cell, Int2 step) {
  // The push covers two cells at most and ends early in a deep cell, before a wall or at the map's
  // edge. The starting cell must lie on the map.
  constexpr int kReach = 2;
  const TerrainManager& map = TerrainManager::Instance();
  for (int distance = 0; distance < kReach && !map.GetTile(cell)->IsDeep(); ++distance) {
    const Tile* next = map.GetTile(cell + step);
    if (!next || next->IsWall()) break;
    cell = cell + step;
  }
  return cell;
}

// How much longer the way gets for whom it pushes. No way is longer than that into the depth. For others on a
// wall only the road before them counts. One in the wall's place sends thieves on from there.
float GainOfTurn(TrapBase& trap, const PathPlan* way) {
  constexpr float kMost = std::numeric_limits<float>::infinity();
  const auto* straw = trap.As<Tube>();
  if (straw && straw->IsJoined()) return kMost;
  const TerrainManager& map = TerrainManager::Instance();
  const Int2 own = map.Position2GridIndex(trap.GetTransform().Position());
  const bool isInWall = EnumExt::Contains(trap.Info->BaseInfo.Type, TrapType::Replace);
  // A trap in or on a wall is judged by the cell it faces, others by the cell they stand on.
  const Int2 from = isInWall || IsOnWall(trap) ? own + CellStep(trap.Facing()) : own;
  // The lowest value, not a refusal: TurnToUse still takes such a facing when no other that fits
  // is better.
  if (const Tile* taken = map.GetTile(from); !taken || !taken->IsRoad()) return -kMost;
  if (!IsPushing(trap)) return 0;
  const Transform& outlet = straw ? *straw->exitPoint : trap.GetTransform();
  const Int2 start = isInWall ? own : from;
  const Int2 to = PushedTo(start, CellStep(outlet.Forward()));
  if (map.GetTile(to)->IsDeep()) return kMost;
  // If the way costs 12 from where the push ends and 9 from the road cell, the gain is 3. Without
  // a known way, or when nothing is moved, it is 0.
  const float gain = way && to != start ? way->CostFrom(to) - way->CostFrom(from) : 0;
  // A cell from which the goal can't be reached may make the difference infinite or not a number,
  // which would upset the comparison of facings.
  return std::isfinite(gain) ? gain : 0;
}

}  // namespace

// The order settles which reason the player gets: a banned trap is Forbidden even when the coins
// are lacking as well.
TrapRefusal TrapActions::CheckTake(int trapID) {
  TrapManager& traps = TrapManager::Instance();
  if (std::ranges::count(traps.GetBannedTraps(), trapID) > 0) return Forbidden;
  if (GlobalInfos::Get(LevelLogicAttribute::IsOver) ||
      !GlobalInfos::Get(LevelLogicAttribute::TrapPlaceEnable))
    return NotNow;
  if (traps.GetTrapRemainder(trapID) == 0) return NoneLeft;
  if (traps.GetPlaceCDRemainderTime(trapID) > 0) return CoolingDown;
  return CanPay(traps.GetTrapPrice(trapID)) ? None : TooFewCoins;
}

// The trap in hand

TrapRefusal TrapActions::CheckPlace(TrapBase& trap) {
  if (!Fits(trap)) return DoesNotFit;
  // A trap that is being moved has been paid for, so coins don't matter.
  return trap.IsMoving || CanPay(TrapManager::Instance().GetTrapPrice(trap.ID())) ? None : TooFewCoins;
}

bool TrapActions::Place(TrapBase& trap) {
  if (CheckPlace(trap) != None) return false;
  if (trap.IsMoving) {
    trap.ConfirmMovement();
    EventManager_::Instance().DispatchEvent(TrapEvent::OnMoveEnd{.trap = &trap});
    return true;
  }
  // The coins are taken before the trap is placed. If that fails, the trap stays in hand.
  if (!LevelManager::Instance().Logic->DecreaseCoin(TrapManager::Instance().GetTrapPrice(trap.ID())))
    return false;
  trap.Place(true, false);
  return true;
}

void TrapActions::Turn(TrapBase& trap, float degrees) {
  // Turns at least once, then until the trap fits. With 90 degrees and no fit, five turns leave it
  // one step further than before, so the player still sees it turn.
  for (int turns = 0; turns < 5; ++turns) {
    trap.GetTransform().Rotate({0, degrees, 0});
    if (Fits(trap)) return;
  }
}

void TrapActions::TurnUntilItFits(TrapBase& trap) {
  // Leaves a trap that already fits alone. After four turns without a fit it faces as it did at
  // first.
  for (int turns = 0; turns < 4 && !Fits(trap); ++turns) trap.GetTransform().Rotate({0, 90, 0});
}

// Tries four facings, keeps the one with the highest gain, and returns false when the trap neither
// pushes nor hangs on a wall, or when no facing fits.
bool TrapActions::TurnToUse(TrapBase& trap) {
  if (!IsPushing(trap) && !IsOnWall(trap)) return false;
  const std::shared_ptr<const PathPlan> way = WayToCandy();
  std::optional<float> most;
  int best = 0;
  // The rotation sits in the loop's header so that a skipped facing turns the trap too. After four
  // turns it is back at the start, from which best is counted.
  for (int turns = 0; turns < 4; ++turns, trap.GetTransform().Rotate({0, 90, 0})) {
    if (!Fits(trap)) continue;
    const float gain = GainOfTurn(trap, way.get());
    // On a tie the earlier facing stays, which is the one with fewer turns.
    if (most && gain <= *most) continue;
    most = gain;
    best = turns;
  }
  trap.GetTransform().Rotate({0, 90 * static_cast<float>(best), 0});
  return most.has_value();
}

void TrapActions::TurnAsBefore(TrapBase& trap) {
  // Searches from the end of the list for a trap of the same base that isn't preset. Without one,
  // the rotation stays as it is.
  for (const Ref<TrapBase>& other : TrapManager::Instance().GetInGameTraps() | std::views::reverse)
    if (!other->IsPreset && other->BaseID() == trap.BaseID())
      return trap.GetTransform().SetRotation(other->GetTransform().Rotation());
}

// A trap that stands

TrapRefusal TrapActions::CheckUpgrade(const TrapBase& trap, bool isFree) {
  // Comes before the question of permission, so a trap with no next level reports HighestLevel
  // even where upgrades are forbidden.
  if (!TrapInfoConfigManager::Instance().GetConfig(trap.Info->BaseInfo.NextLevelID)) return HighestLevel;
  const TrapRefusal refusal = CheckOperation(trap, OperatorMaskEnum::upgrade, TrapOperation::Upgrade);
  if (refusal != None) return refusal;
  return CanPay(UpgradePrice(trap, isFree)) ? None : TooFewCoins;
}

// Gives the result of the trap's own upgrade, or null when the check refuses.
TrapBase* TrapActions::Upgrade(TrapBase& trap, bool isFree) {
  return CheckUpgrade(trap, isFree) == None ? trap.Upgrade(UpgradePrice(trap, isFree)) : nullptr;
}

TrapRefusal TrapActions::CheckSell(const TrapBase& trap) {
  return CheckOperation(trap, OperatorMaskEnum::sell, TrapOperation::Sell);
}

bool TrapActions::Sell(TrapBase& trap) {
  if (CheckSell(trap) != None) return false;
  trap.Sell(TrapManager::Instance().GetTrapSellPrice(trap));
  EventManager_::Instance().DispatchEvent(TrapEvent::TrapSell{.trap = &trap});
  return true;
}

TrapRefusal TrapActions::CheckMove(TrapBase& trap) {
  const TrapRefusal refusal = CheckOperation(trap, OperatorMaskEnum::move, TrapOperation::Move);
  if (refusal != None) return refusal;
  if (!trap.CheckMove()) return Frozen;
  // The share is a fraction, so a tiny remainder counts as a finished cooldown.
  return trap.ReplaceCDShare() < 0.0001f ? None : CoolingDown;
}

bool TrapActions::Move(TrapBase& trap) {
  // The trap may still refuse after the check has passed, and then no event is sent.
  if (CheckMove(trap) != None || !trap.Move()) return false;
  EventManager_::Instance().DispatchEvent(TrapEvent::TrapMoving{.trap = &trap});
  return true;
}

TrapRefusal TrapActions::CheckAutoAttack(const TrapBase& trap) {
  // Permission needs a trap that can attack by itself and saved data in which that is unlocked.
  // HasData is asked first, so the unlock isn't read without data.
  if (!trap.Info->IsAutoAttack || !GameDataTool::HasData() || !GameDataTool::IsUnlockAutoAttack())
    return Forbidden;
  return CheckOperation(trap, OperatorMaskEnum::autoAttack, TrapOperation::AutoAttack);
}

bool TrapActions::ToggleAutoAttack(TrapBase& trap) {
  if (CheckAutoAttack(trap) != None) return false;
  // Sent before the state is toggled, unlike the events for selling and moving, which follow their
  // action.
  EventManager_::Instance().DispatchEvent(TrapEvent::TrapAutoAttack{.trap = &trap});
  trap.ToggleAutoAttackState();
  return true;
}

}  // namespace game
