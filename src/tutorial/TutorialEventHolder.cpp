/*
 * Turns events about traps and props into saved notes of what the player has done. RegisterEvent
 * ties free functions to the events; they take operations off the to-do list, note used props, or
 * open a tip. They keep no state of their own: what they learn goes to GameDataTool and
 * GlobalInfos, and ClearEvent ends the listening.
 */
#include "tutorial/TutorialEventHolder.h"

#include "core/GlobalInfos.h"
#include "core/MathExt.h"
#include "core/events/ArchiveEvent.h"
#include "core/events/TrapEvent.h"
#include "savedata/GameDataTool.h"
#include "savedata/TutorialRecord.h"
#include "traps/TrapBase.h"
#include "tutorial/views/OperationTipView.h"
#include "ui/UIManager.h"

namespace game {

namespace {

// A null trap counts as needing no wall, so handlers can pass on event.trap without a check of
// their own.
bool NeedsWall(const TrapBase* trap) {
  return trap && (EnumExt::Contains(trap->Info->BaseInfo.Type, TrapType::OnWall) ||
                  EnumExt::Contains(trap->Info->BaseInfo.Type, TrapType::Replace));
}

void TickOff(OperationTipType operation) { GameDataTool::RemoveTodoOperation(static_cast<int>(operation)); }

void OnUseProp(const ArchiveEvent::OnROIItemCountChanged& event) {
  // Integer division lets through the IDs 2000 to 2999, as 2003 / 1000 is 2. Only a fall in the
  // count is taken as use, so gifts aren't noted.
  if (event.ID / 1000 == 2 && event.DeltaCount < 0) GameDataTool::AddUsedProp(event.ID);
}

void OnBuildWallTrap(const TrapEvent::TrapCreateEndData& event) {
  if (!NeedsWall(event.trap)) return;
  TickOff(OperationTipType::BuildWallTrap);
  GameDataTool::ViewTutorial(TutorialRecord::OP_CreateWallTrap);
}

void OnMoveTrap(const TrapEvent::OnMoveEnd&) { TickOff(OperationTipType::MoveTrap); }

void OnUpGradeTrap(const TrapEvent::TrapUpgrade&) {
  TickOff(OperationTipType::UpgradeTrap);
  GlobalInfos::Set(GameDataAttribute::Tutorial_IsUseUpgrade, true);
}

void OnUseAutoAttack(const TrapEvent::TrapAutoAttack&) { TickOff(OperationTipType::EnableAutoAttack); }

void OnTrapInvalidPlace(const TrapEvent::TrapErrPlace& event) {
  if (NeedsWall(event.trap)) UIManager::OpenView<OperationTipView>({OperationTipType::BuildWallTrap, true});
}

}  // namespace

void TutorialEventHolder::RegisterEvent() {
  m_subscriptions.Add<ArchiveEvent::OnROIItemCountChanged>(&OnUseProp);
  m_subscriptions.Add<TrapEvent::TrapCreateEndData>(&OnBuildWallTrap);
  m_subscriptions.Add<TrapEvent::OnMoveEnd>(&OnMoveTrap);
  m_subscriptions.Add<TrapEvent::TrapUpgrade>(&OnUpGradeTrap);
  m_subscriptions.Add<TrapEvent::TrapAutoAttack>(&OnUseAutoAttack);
  m_subscriptions.Add<TrapEvent::TrapErrPlace>(&OnTrapInvalidPlace);
}

void TutorialEventHolder::ClearEvent() { m_subscriptions.Clear(); }

}  // namespace game
