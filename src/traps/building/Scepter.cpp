/*
 * Shortens the waiting time of other traps around this one each time it enters its forward state.
 * ProcessTrapCD walks a square of cells, ListenerOn narrows it to road cells in the circle whose
 * trap isn't excluded, and Hurry takes the time off and makes that trap gleam. Range sets the
 * drawn circle as well as the search, so what the player sees and what is reached come from the
 * same number.
 */
#include "traps/building/Scepter.h"

#include "core/MathExt.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/MaterialEffect.h"
#include "fx/effects/SharedEffects.h"
#include "levelmap/Tile.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"
#include "traps/TrapTools.h"

namespace game {

REGISTER_CLASS(Scepter)
REGISTER_ASSET(TrapInfo_Scepter)

namespace {

// Its middle, or one of the points that lie rectLength off it along both axes.
bool checkRectInCircle(Vec2 pos, float radius, Vec2 rectCenter, float rectLength) {
  // Five sample points stand for the whole square. With radius 2 around the origin and rectLength
  // 1, a middle at (2, 2) counts because its point (1, 1) is inside, while (3, 0) doesn't: its
  // nearest points, (2, 1) and (2, -1), have a squared distance of 5, above 4.
  return std::ranges::any_of(
      std::array<Vec2, 5>{{{0, 0}, {1, 1}, {1, -1}, {-1, 1}, {-1, -1}}}, [&](Vec2 corner) {
        return (rectCenter + corner * rectLength - pos).LengthSquared() <= radius * radius;
      });
}

}  // namespace

void Scepter::Place_() {
  TrapBase::Place_();
  // The scale is a diameter, so a Range of 1.5 gives 3.
  const float width = 2 * Config<TrapInfo_Scepter>().Range;
  circleEffect->GetTransform().SetLocalScale({width, 1, width});
  circleEffect->SetActive(true);
  effect->SetActive(true);
}

void Scepter::ShowAttackArea(bool enable) { ShowCircleArea(*this, Config<TrapInfo_Scepter>().Range, enable); }

void Scepter::ShowOverviewAttack() { ShowOverviewPose(); }

void Scepter::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  PlaySound(AudioType::trap_effect_rod);
  ProcessTrapCD();
}

void Scepter::ProcessTrapCD() {
  const Int2 own = MapCellAt(GetTransform().Position());
  if (!MapTile(own)) return;
  // This only bounds the search: a Range of 2 visits 5 by 5 cells, and ListenerOn makes the exact
  // choice.
  const int reach = RoundToInt(Config<TrapInfo_Scepter>().Range);
  // The scepter is listed from the start so that it doesn't hurry itself. A trap met again on
  // another cell is skipped, or it would be shortened once per cell.
  std::vector<TrapBase*> hurried{this};  // some stand on several cells
  for (int row = -reach; row <= reach; ++row) {
    for (int column = -reach; column <= reach; ++column) {
      TrapBase* trap = ListenerOn(own + Int2{row, column});
      if (!trap || std::ranges::count(hurried, trap)) continue;
      hurried.push_back(trap);
      Hurry(*trap);
    }
  }
}

TrapBase* Scepter::ListenerOn(Int2 cell) const {
  const auto& config = Config<TrapInfo_Scepter>();
  const Tile* tile = MapTile(cell);
  if (!tile || !tile->IsRoad()) return nullptr;
  if (!checkRectInCircle(Vector3Ext::XZ(GetTransform().Position()), config.Range,
                         Vector3Ext::XZ(tile->CraftPos()), 1))
    return nullptr;
  const TrapMapUnit* traps = TrapManager::Instance().GetTrapMapUnit(cell);
  TrapBase* trap = traps ? traps->GroundTrap.Get() : nullptr;
  // Trap kinds listed in MaskTrapID are left alone.
  return trap && !std::ranges::count(config.MaskTrapID, trap->ID()) ? trap : nullptr;
}

void Scepter::Hurry(TrapBase& trap) const {
  float seconds = 0;
  trap.GetRemainedCD(seconds);
  // The cut is a share of the other trap's full WaitTime, not of what remains. With WaitTime 10
  // and a rate of 0.2 it is 2 seconds: 5 remaining become 3 and gleam blue, 1 becomes -1 and
  // gleams golden.
  seconds -= trap.Info->WaitTime * Config<TrapInfo_Scepter>().DecreaseCDRate;
  trap.ChangeCD(seconds);
  EffectManager::Instance().Play(SharedEffect::kTrapGleam, {.renderers = trap.Renderers},
                                 [isReady = seconds < 0, duration = EffectDuration](EffectBase* played) {
                                   if (auto* gleam = played ? played->As<MaterialEffect>() : nullptr)
                                     gleam->SetAutoStateProgress(isReady ? "Golden" : "Blue", duration);
                                 });
}

}  // namespace game
