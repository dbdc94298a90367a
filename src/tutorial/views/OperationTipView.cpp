/*
 * Fills a window for one type of operation and reports when the player has confirmed it. GetTypeID
 * gives the id on which the picture, the texts, the sprite and the events depend. Init takes a
 * hold on the level, which PreClear releases. The button, Cancel and OnClose all lead to
 * OnConfirm.
 */
#include "tutorial/views/OperationTipView.h"

#include "core/events/TutorialEvent.h"
#include "core/events/TutorialProfilerPoint.h"
#include "core/events/ui/Tips.h"
#include "level/LevelManager.h"
#include "savedata/GameDataTool.h"
#include "tutorial/TutorialManager.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(OperationTipView)

int OperationTipView::GetTypeID(OperationTipType type) {
  return type >= OperationTipType::BuildWallTrap && type <= OperationTipType::EnableAutoAttack
             ? static_cast<int>(type) + 1
             : 0;
}

std::string OperationTipView::SetTutorTipTitleText(OperationTipType operationType) {
  const int id = GetTypeID(operationType);
  return id == 0 ? "" : I18NVM::TextOf(Format("Tutorial_Window_{0}_Title", id));
}

void OperationTipView::Init() {
  // Indexed by id, with entry 0 as a filler: id 2 gives "<sprite=1>". The array ends at id 5, so a
  // larger id needs an entry here first.
  constexpr const char* kIcons[] = {"", "<sprite=6>", "<sprite=1>", "", "<sprite=8>", "<sprite=5>"};
  const OperationTipType type = UIParameters().operationType;
  const int id = GetTypeID(type);
  m_pause = LevelManager::Instance().HoldStill(TutorialManager::kPauseFlag);
  int number = 0;
  // The number goes up before it is compared, so the first child belongs to id 1. Id 0 matches
  // none and hides them all.
  for (Transform* picture : m_pictures->Children()) picture->Owner().SetActive(++number == id);
  SetUsingFont(m_title).SetText(SetTutorTipTitleText(type));
  SetUsingFont(m_body).SetText(
      id == 0 ? "" : I18NVM::TextOf(Format("Tutorial_Window_{0}_Content", id), kIcons[id], "<sprite=7>"));
  if (UIParameters().isReappear)
    EventManager_::Instance().DispatchEvent(
        TutorialEvent::OnTipReappear{id, GameDataTool::AddAndGetOperationTipCount(type)});
  // An earlier opening has left the window at full size, and without this it would have nothing to
  // grow from.
  m_window->SetLocalScale({0.25f, 0.25f, 0.25f});
  ViewMotions::ScaleTo(m_window, 1, 0.3f).SetCustomCurve("SettingPanelShow");
}

void OperationTipView::OnConfirm() {
  using enum TutorialProfilerPoint;
  constexpr TutorialProfilerPoint kSteps[] = {Close_Op_Tip_BuildWallTrap, Close_Op_Tip_UpgradeTrap,
                                              Close_Op_Tip_AdjustView, Close_Op_Tip_MoveTrap};
  auto& bus = EventManager_::Instance();
  const int id = GetTypeID(UIParameters().operationType);
  // Only ids 1 to 4 have a step: id 4 sends kSteps[3], while 0 and 5 send none.
  if (id >= 1 && id <= std::ssize(kSteps)) bus.DispatchEvent(TutorialEvent::OnStep{kSteps[id - 1]});
  for (Transform* picture : m_pictures->Children()) picture->Owner().SetActive(false);
  CloseSelf();
  bus.DispatchEvent(UIEvent::OnConfirmTutorialPopup{id});
}

}  // namespace game
