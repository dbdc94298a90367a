/*
 * Runs a reset as a draft: TakeBack empties the bars and hands out points, presses on the bars
 * place them through PlacePoint, and Confirm writes the result. Until then only the bars and
 * _enhancePoint change.
 */
#include "traplab/lab/ResetEnhancePanel.h"

#include "core/UIViewName.h"
#include "savedata/GameDataTool.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(ResetEnhancePanel)

void ResetEnhancePanel::Init() {
  isReset = false;
  m_reset->SetInteractable(true);
  m_confirm->SetInteractable(false);
  TrapEnhanceBarItem::OpenBars(
      _BarViews, UIViewName::TrapEnhanceBarItemInReset, m_bars,
      {.trapInfo = UIParameters().trapInfo, .selectedCb = {this, &ResetEnhancePanel::PlacePoint}});
  _enhancePoint = 0;
  // With 0 points this closes the bars until TakeBack. It also writes the number, so the dashes
  // have to come after it.
  CheckPoints();
  m_points->SetText("--");
}

void ResetEnhancePanel::TakeBack() {
  for (TrapEnhanceBarItemInReset* bar : _BarViews.All()) bar->ResetBar();
  // A trap of level 20 gives 16 points, one of level 9 gives 9.
  _enhancePoint = std::min(GameDataTool::GetTrapLevel(TrapID()), MAX_Point);
  m_reset->SetInteractable(false);
  CheckPoints();
}

void ResetEnhancePanel::PlacePoint() {
  m_confirm->SetInteractable(--_enhancePoint <= 0);
  CheckPoints();
}

void ResetEnhancePanel::CheckPoints() {
  m_points->SetText(ToText(_enhancePoint));
  m_tip->SetActive(_enhancePoint > 0);
  if (_enhancePoint > 0) return;
  for (TrapEnhanceBarItemInReset* bar : _BarViews.All()) bar->OpenMask();
}

// The levels are written without spending points: the trap keeps as many as its level.
void ResetEnhancePanel::Confirm() {
  // Set before closing, because Clear picks the callback by it.
  isReset = true;
  GameDataTool::ResetTrapPropertyLevel(TrapID());
  for (TrapEnhanceBarItemInReset* bar : _BarViews.All()) bar->ConfirmEnhance();
  UIUtilities::SaveAndTip();
  CloseSelf();
}

void ResetEnhancePanel::Clear() {
  if (const Action closed = isReset ? UIParameters().finishResetCB : UIParameters().GoTrapLab) closed();
}

}  // namespace game
