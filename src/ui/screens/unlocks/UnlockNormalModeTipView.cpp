#include "ui/screens/unlocks/UnlockNormalModeTipView.h"

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/TransformExt.h"
#include "engine/interface/WidgetGroup.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/UITweenExtension.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(UnlockNormalModeTipView)

void UnlockNormalModeTipView::Init() {
  m_timer = DURATION;
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(UIParameters().Level);
  const Int2 number = level ? level->ChapterAndLevel : Int2{};
  SetUsingFont(m_content).SetText(I18NVM::TextOf("Unlock_Normal_Mode_Tips2", number.x, number.y));
}

void UnlockNormalModeTipView::Refresh() {
  m_timer -= Time::UnscaledDelta();
  if (m_timer < 0) CloseSelf();
}

Routine UnlockNormalModeTipView::ShowAnimation() {
  m_cg->SetAlpha(0);
  TransformExt::SetLocalPositionY(m_root, -100);
  return Float(0, 1);
}

Routine UnlockNormalModeTipView::HideAnimation() { return Float(150, 0); }

Routine UnlockNormalModeTipView::Float(float height, float alpha) {
  DoLocalTranslateY(m_root, height, 0.2f, TweenMode::Parabola).SetIsUnscaleTime(true);
  co_await DoAlpha(*m_cg, alpha, 0.2f, TweenMode::Parabola).SetIsUnscaleTime(true);
}

}  // namespace game
