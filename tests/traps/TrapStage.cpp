/*
 * Sets up a level for trap tests on top of EnemyStage, with a new player, the views and the traps'
 * manager. Hold fetches a trap and sets it over a cell; Put goes on to check the cell, place the
 * trap and let a moment pass. What can't be done throws, so a badly laid out test stops at once.
 */
#include "tests/traps/TrapStage.h"

#include "savedata/GameDataTool.h"
#include "tests/ui/ViewStage.h"
#include "traps/TrapInfoConfigManager.h"

namespace game {

namespace {

void DemandValidPlace(TrapBase& trap) {
  if (const PlaceValidType validity = trap.CheckValid(); validity != PlaceValidType::Success)
    throw std::runtime_error(Format("Trap {0} doesn't fit: {1}", trap.ID(), ToText(validity)));
}

EnemyController& WithHealth(EnemyController& unit, float health) {
  unit.SetMaxHP(health);
  unit.SetCurrHP(health);
  return unit;
}

}  // namespace

TrapStage::TrapStage(const std::vector<std::string>& rows, const MapLegend& legend)
    : EnemyStage(rows, legend) {
  LoadNewPlayer();
  ViewStage::StartViews();  // for texts, and the notices of achievements
  Traps().Init();
}

// Runs before the destructor of EnemyStage, so the traps are cleared while its level still exists.
TrapStage::~TrapStage() { Traps().Clear(); }

TrapBase& TrapStage::Hold(int id, Int2 cell, float facing) {
  SceneObject* object = Traps().GetTrap(id);
  if (!object) throw std::runtime_error(Format("There is no trap {0}", id));
  object->GetTransform().SetPositionAndRotation(Place(cell), Quat::Euler(0, facing, 0));
  return *m_traps.emplace_back(object->Get<TrapBase>());
}

TrapBase& TrapStage::Put(int id, Int2 cell, float facing) {
  TrapBase& trap = Hold(id, cell, facing);
  DemandValidPlace(trap);
  trap.Place(false);
  Run(0.04);
  return trap;
}

// The step comes before the check, so that validity is judged at the new cell.
void TrapStage::MoveTo(TrapBase& trap, Int2 cell) {
  if (!trap.Move()) throw std::runtime_error(Format("Trap {0} can't be moved", trap.ID()));
  trap.GetTransform().SetPosition(Place(cell));
  Step();
  DemandValidPlace(trap);
  trap.ConfirmMovement();
}

// The config belongs to the id, not to one trap, so a change reaches whatever reads it.
TrapinfoConfigBase& TrapStage::SharedConfig(int id) {
  return const_cast<TrapinfoConfigBase&>(*TrapInfoConfigManager::Instance().GetConfig(id));
}

void TrapStage::GivePowers(int kind, const std::vector<int>& powers) {
  for (const int power : powers) GameDataTool::SetTrapAdditionalPower(kind, power);
  Traps().Init();
}

EnemyController& TrapStage::Thief(Int2 cell, Int2 goal, float health) {
  return WithHealth(Spawn(cell, goal), health);
}

EnemyController& TrapStage::Dummy(Int2 cell, float health) { return WithHealth(Stand(cell), health); }

bool TrapStage::IsCooling(const TrapBase& trap) {
  float seconds = 0;
  return trap.GetRemainedCD(seconds);
}

// Waits for a running attack to end and then for the next to begin. Both waits may take up to
// longest; the result counts from the call, and is -1 if either runs out.
float TrapStage::NextAttack(const TrapBase& trap, float longest) {
  const float start = Time::Now();
  const bool comes = RunUntil([&] { return !trap.IsAttack(); }, longest) &&
                     RunUntil([&] { return trap.IsAttack(); }, longest);
  return comes ? Time::Now() - start : -1;
}

}  // namespace game
