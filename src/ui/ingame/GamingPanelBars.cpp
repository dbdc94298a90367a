// How the bars slide in and out.
#include "core/events/UIEvent.h"
#include "fx/tweens/RectTransformExtension.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "level/LevelManager.h"
#include "ui/ingame/GamingPanel.h"

namespace game {

namespace {

constexpr float kBarSeconds = 0.3f;
// From their places to where they hide, in the order of the selector's bits.
constexpr std::array<Vec2, 4> kBarWays{{{0, 250}, {0, -200}, {-450, 0}, {500, 0}}};

}  // namespace

void GamingPanel::ListenToBars() {
  Listen<UIEvent::SwitchGamePanel>({this, &GamingPanel::SwitchSelf});
  Listen<UIEvent::HideGamePanel>({this, &GamingPanel::HideSelf});
  Listen<UIEvent::ShowGamePanel>({this, &GamingPanel::ShowSelf});
  Listen<UIEvent::FoldGamePanelTLB>({this, &GamingPanel::HideBarButKeepRight});
  Listen<UIEvent::UnfoldGamePanelTLB>({this, &GamingPanel::ShowBarButNegelectRight});
  Listen<UIEvent::ShowTopBar>({this, &GamingPanel::ShowTopBar});
  Listen<UIEvent::HideTopBar>({this, &GamingPanel::HideTopBar});
  Listen<UIEvent::ShowLeftBottomBar>({this, &GamingPanel::ShowLeftBottomBar});
  Listen<UIEvent::ShowRightBar>({this, &GamingPanel::ShowRightBar});
  Listen<UIEvent::HideRightBar>({this, &GamingPanel::HideRightBar});
}

void GamingPanel::HideBarButKeepRight() {
  HideBar(kAllBars & ~kRightBar, true);
  ShowRightBar();
}

void GamingPanel::Show() {
  if (IsClosed() || (IsHide() && LevelManager::Instance().IsHudHidden())) return;
  CommonGamingPanel::Show();
  ShowBar(kAllBars, true);
}

void GamingPanel::Hide() {
  if (IsClosed()) {  // the next level's bars slide in
    HideBar(kAllBars, false);
    return CommonGamingPanel::Hide();
  }
  UIManager::CloseTrapOperatView();
  MarkHidden();
  MoveBars(kAllBars, false, true).OnCompleted([this] {
    if (IsHide()) SetDrawn(false);
  });
}

Tween GamingPanel::MoveBars(int selector, bool isShow, bool useTween) {
  const std::array<UIRect*, 4> bars{m_UpBar, m_BottomBar, m_LeftBar, m_RightBar};
  Tween last;
  for (size_t i = 0; i < bars.size(); ++i) {
    if (!(selector & 1 << i)) continue;
    const Vec2 place = m_barOrigins[i] + (isShow ? Vec2{} : kBarWays[i]);
    StopAllTweenImmediately(*bars[i]);
    if (useTween)
      last = DoAnchoredTranslate(*bars[i], place, kBarSeconds,
                                 isShow ? TweenMode::Parabola : TweenMode::Accelerated)
                 .SetIsUnscaleTime(true);
    else
      bars[i]->SetAnchoredPosition(place);
  }
  return last;
}

void GamingPanel::InitOriginPos() {
  m_barOrigins = {m_UpBar->AnchoredPosition(), m_BottomBar->AnchoredPosition(), m_LeftBar->AnchoredPosition(),
                  m_RightBar->AnchoredPosition()};
  HideBar(kAllBars, false);
}

}  // namespace game
