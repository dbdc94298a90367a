/*
 * Shows the banner of an achievement. At start it registers ShowAchievement with
 * AchievementManager, which can then have a banner opened by type. InitOnce ties the widgets to
 * the view model, Init gives that model the ID and sets the time to close, and the two animations
 * bring the banner in and take it away.
 */
#include "ui/screens/unlocks/UnlockNewAchievementView.h"

#include "core/TransformExt.h"
#include "core/UIViewName.h"
#include "fx/tweens/EasyTween.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/TweenSequence.h"
#include "savedata/AchievementManager.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(UnlockNewAchievementView)

namespace {
void ShowAchievement(AchievementType type, Action closed) {
  // The callback travels with the view and is handed over as its closed handler.
  UIManager::OpenView(UIViewName::UnlockNewAchievementView,
                      UnlockNewAchievementParams{static_cast<int>(type)}, {.closed = std::move(closed)});
}
}  // namespace

AT_START(AchievementManager::Register(&ShowAchievement));

void UnlockNewAchievementView::InitOnce() {
  BindSpriteFrom(m_icon, m_achiVM->Icon);
  BindValueFrom(m_name, m_achiVM->Name);
  BindValueFrom(m_description, m_achiVM->Description);
}

void UnlockNewAchievementView::Init() {
  m_achiVM->SetID(UIParameters().ID);
  CloseAfter(3);
}

Routine UnlockNewAchievementView::ShowAnimation() {
  constexpr float kPlaceY = -140;  // above the cards and "Start"
  m_bg->SetLocalScale({0.1f, 1, 1});
  TransformExt::SetLocalPositionY(m_bg, -693);
  // The slide starts at once and the widening 0.1 s later, so both are over after 0.4 s. Unscaled
  // time keeps them going while the game is paused.
  co_await EasyTween::Sequence(this)
      .Append(DoLocalTranslateY(m_bg, kPlaceY, 0.3f, TweenMode::Resilience))
      .Insert(0.1f, DoScale(m_bg, Vec3::One(), 0.3f, TweenMode::Resilience))
      .SetIsUnscaleMode(true)
      .Play();
}

Routine UnlockNewAchievementView::HideAnimation() {
  co_await DoScale(m_bg, {0, 1, 1}, 0.2f, TweenMode::Accelerated).SetIsUnscaleTime(true);
}

}  // namespace game
