#include "tutorial/TutorialEventHolder.h"

#include "core/GlobalInfos.h"
#include "core/MathExt.h"
#include "core/UIViewName.h"
#include "core/events/ArchiveEvent.h"
#include "core/events/TrapEvent.h"
#include "levelmap/TileTypes.h"
#include "savedata/GameDataTool.h"
#include "savedata/TutorialRecord.h"
#include "traps/TrapBase.h"
#include "tutorial/views/OperationTipView.h"
#include "ui/UIManager.h"

namespace game {

namespace {

bool NeedsWall(const TrapBase* trap) {
  return trap && (EnumExt::Contains(trap->Info->BaseInfo.Type, TrapType::OnWall) ||
                  EnumExt::Contains(trap->Info->BaseInfo.Type, TrapType::Replace));
}

void TickOff(OperationTipType operation) { GameDataTool::RemoveTodoOperation(static_cast<int>(operation)); }

void OnUseProp(const ArchiveEvent::OnROIItemCountChanged& event) {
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
  // Who has found such a wall knows that already.
  const bool isNoWall =
      event.ValidType == PlaceValidType::NotOnWall || event.ValidType == PlaceValidType::InvalidWall;
  if (isNoWall && NeedsWall(event.trap))
    UIManager::OpenView(UIViewName::OperationTipView,
                        OperationTipView::Params{OperationTipType::BuildWallTrap, true});
}

}  // namespace

void TutorialEventHolder::RegisterEvent() {
  auto& bus = EventManager_::Instance();
  m_handlers = {bus.AddEventListener<ArchiveEvent::OnROIItemCountChanged>(&OnUseProp),
                bus.AddEventListener<TrapEvent::TrapCreateEndData>(&OnBuildWallTrap),
                bus.AddEventListener<TrapEvent::OnMoveEnd>(&OnMoveTrap),
                bus.AddEventListener<TrapEvent::TrapUpgrade>(&OnUpGradeTrap),
                bus.AddEventListener<TrapEvent::TrapAutoAttack>(&OnUseAutoAttack),
                bus.AddEventListener<TrapEvent::TrapErrPlace>(&OnTrapInvalidPlace)};
}

void TutorialEventHolder::ClearEvent() {
  EventManager_::Instance().RemoveEventListenerGroup(std::exchange(m_handlers, {}));
}

}  // namespace game
