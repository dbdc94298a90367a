/*
 * Shows one child view for each operation that the save data lists as still to be done.
 * TipTypesInt is the state they share: InitValue fills it, and ShowTips and Refresh take entries
 * out. Its change callback, bound in InitOnce, has UpdateTipInfo build the children anew, so
 * removing an entry is enough to take its tip off the bar.
 */
#include "tutorial/views/TutorialTipsBar.h"

#include "core/TransformExt.h"
#include "core/UIViewName.h"
#include "core/events/ui/Tips.h"
#include "fx/tweens/RectTransformExtension.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "savedata/GameDataTool.h"
#include "tutorial/views/OperationTipView.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(TutorialTipsCollectVM)
REGISTER_CLASS(TutorialTip)
REGISTER_CLASS(TutorialTipsBar)

namespace {
// The local x where a tip starts when it is shown and ends when it is hidden; it rests at 0.
constexpr float kTipAway = -650;
}

void TutorialTipsCollectVM::InitValue() { TipTypesInt.SetArray(GameDataTool::GetALLTodoOperation()); }

void TutorialTip::Init() {
  const OperationTipType type = UIParameters().operationType;
  SetUsingFont(m_title).SetText(OperationTipView::SetTutorTipTitleText(type));
  EventManager_::Instance().DispatchEvent(UIEvent::OnTutorialTipIconShow{OperationTipView::GetTypeID(type)});
}

Routine TutorialTip::ShowAnimation() {
  TransformExt::SetLocalPositionX(m_root, kTipAway);
  co_await DoLocalTranslateX(m_root, 0, 0.2f, TweenMode::Parabola).SetIsUnscaleTime(true);
}

Routine TutorialTip::HideAnimation() {
  co_await DoLocalTranslateX(m_root, kTipAway, 0.2f, TweenMode::Parabola).SetIsUnscaleTime(true);
}

void TutorialTip::ShowTips() {
  const OperationTipType type = UIParameters().operationType;
  UIManager::OpenView<OperationTipView>({type, true});
  // Comes last, because the removal can close this very tip through UpdateTipInfo. The type was
  // copied beforehand for the same reason.
  if (auto* bar = GetComponentInParents<TutorialTipsCollectVM>())
    bar->TipTypesInt.Remove(static_cast<int>(type));
}

void TutorialTipsBar::InitOnce() {
  tipsVM_->TipTypesInt.OnValueChanged(this, &TutorialTipsBar::UpdateTipInfo);
}

void TutorialTipsBar::Init() {
  tipsVM_->InitValue();
  // The tips were closed along with the bar. If setting the array has not brought them back
  // through the callback, they are opened here.
  if (tips_.Count() == 0) UpdateTipInfo();  // the same as last time
  UIRect& bar = *GetComponent<UIRect>();
  // The last opening left the bar at endPos and fully visible, so both are set back before the
  // motions start.
  bar.SetAnchoredPosition(startPos);
  canvasGroup_->SetAlpha(startAlpha);
  DoAnchoredTranslate(bar, endPos, 1, TweenMode::Smooth)
      .SetCustomCurve("TipsFallDown")
      .SetIsUnscaleTime(true);
  ViewMotions::Fade(canvasGroup_, 1, 0.35f);
}

// Whoever has done it meanwhile needs no reminder.
void TutorialTipsBar::Refresh() {
  auto& types = tipsVM_->TipTypesInt;
  const auto isDone = [](int type) { return !GameDataTool::ContainsTodoOperation(type); };
  // Takes out one entry a frame, since a removal changes the list being searched: three finished
  // operations take three frames. The value is passed as a copy, not as a reference into that
  // list.
  if (const auto done = std::ranges::find_if(types, isDone); done != types.end()) types.Remove(int{*done});
}

void TutorialTipsBar::UpdateTipInfo() {
  // Builds the whole column again: when 2 leaves the list 1, 2, 3, all three tips are closed, then
  // 1 and 3 are opened in the list's order.
  tips_.Close();
  for (const int type : tipsVM_->TipTypesInt)
    tips_.Open(UIViewName::TutorialTipIcon, &GetTransform(),
               TutorialTip::Params{static_cast<OperationTipType>(type)});
}

}  // namespace game
