// How the bars slide in and out.
#include "core/events/ui/GamingPanel.h"
#include "fx/tweens/RectTransformExtension.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "level/LevelManager.h"
#include "ui/ingame/GamingPanel.h"

namespace game {

namespace {

// The same for each bar however far it goes, so bars that start together also arrive together: the
// right one covers 500 units while the lower one covers 200.
constexpr float kBarSeconds = 0.3f;
// From their places to where they hide, in the order of the selector's bits.
constexpr std::array<Vec2, 4> kBarWays{{{0, 250}, {0, -200}, {-450, 0}, {500, 0}}};

}  // namespace

// Lets other code move the bars without holding the panel. Folding and unfolding are not exact
// opposites: the first also brings the right bar in, the second leaves it as it is.
void GamingPanel::ListenToBars() {
  m_subscriptions.Add<UIEvent::SwitchGamePanel>({this, &GamingPanel::SwitchSelf});
  m_subscriptions.Add<UIEvent::HideGamePanel>({this, &GamingPanel::HideSelf});
  m_subscriptions.Add<UIEvent::ShowGamePanel>({this, &GamingPanel::ShowSelf});
  m_subscriptions.Add<UIEvent::FoldGamePanelTLB>({this, &GamingPanel::HideBarButKeepRight});
  m_subscriptions.Add<UIEvent::UnfoldGamePanelTLB>({this, &GamingPanel::ShowBarButNegelectRight});
  m_subscriptions.Add<UIEvent::ShowTopBar>({this, &GamingPanel::ShowTopBar});
  m_subscriptions.Add<UIEvent::HideTopBar>({this, &GamingPanel::HideTopBar});
  m_subscriptions.Add<UIEvent::ShowLeftBottomBar>({this, &GamingPanel::ShowLeftBottomBar});
  m_subscriptions.Add<UIEvent::ShowRightBar>({this, &GamingPanel::ShowRightBar});
  m_subscriptions.Add<UIEvent::HideRightBar>({this, &GamingPanel::HideRightBar});
}

void GamingPanel::HideBarButKeepRight() {
  HideBar(kAllBars & ~kRightBar, true);
  ShowRightBar();
}

// Nothing else tells the player that he has paused the level.
void GamingPanel::HideTopBar() {
  // A call during a pause is dropped, not put off; the bar stays until it is asked to hide again.
  if (!isPause) HideBar(kUpBar, true);
}

void GamingPanel::Show() {
  // A hidden panel stays hidden as long as the level wants no HUD. One that is already shown
  // passes, and its folded bars come back too.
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
  // Marked before the slide, because the callback asks IsHide only when the slide is over: a panel
  // shown again in the meantime must stay drawn.
  MarkHidden();
  // The last tween can stand for all four, since they start together and last equally long.
  MoveBars(kAllBars, false, true).OnCompleted([this] {
    if (IsHide()) SetDrawn(false);
  });
}

// Without useTween, or with no bit set, the tween given back is an empty one.
Tween GamingPanel::MoveBars(int selector, bool isShow, bool useTween) {
  const std::array<UIRect*, 4> bars{m_UpBar, m_BottomBar, m_LeftBar, m_RightBar};
  Tween last;
  for (size_t i = 0; i < bars.size(); ++i) {
    // The shift binds before the &. Selector 7 lets 1, 2 and 4 through and skips 8, the right bar.
    if (!(selector & 1 << i)) continue;
    // Reckoned from the origin and not from where the bar is now, so repeated or interrupted calls
    // do not add up. A left bar at x = 100 hides at -350.
    const Vec2 place = m_barOrigins[i] + (isShow ? Vec2{} : kBarWays[i]);
    // A slide still under way would go on moving the bar against the new one.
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
  // Only after the origins are stored, as MoveBars reads them. The first Show then has somewhere
  // to slide from.
  HideBar(kAllBars, false);
}

}  // namespace game
