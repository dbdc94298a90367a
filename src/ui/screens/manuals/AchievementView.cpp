/*
 * Shows an achievement as a card and pays coins when its gift is clicked. Bindings carry what the
 * view model holds; ShowState sets the parts that also depend on whether the achievement has been
 * viewed, which isn't bound, so it must run again after a click.
 */
#include "ui/screens/manuals/AchievementView.h"

#include "config/ROIGlobalConfig.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "savedata/AchievementTypes.h"
#include "savedata/GameDataTool.h"
#include "ui/binding/Bindings.h"
#include "ui/screens/manuals/ManualReward.h"

namespace game {

REGISTER_CLASS(AchievementView)

void AchievementView::InitOnce() {
  BindActiveFrom(BindSpriteFrom(m_icon, m_vm->Icon), m_vm->IsUnlocked);
  BindActiveFrom(*m_lockedIcon, m_vm->IsUnlocked, true);
  BindActiveFrom(*m_mask, m_vm->IsUnlocked, true);
  BindValueFrom(m_name, m_vm->Name);
  BindValueFrom(m_description, m_vm->Description);
  BindValueFrom(m_progress, m_vm->Progress);
}

void AchievementView::Init() {
  // Must come before ShowState, which reads IsUnlocked and IsStatType from the view model.
  m_vm->SetID(UIParameters().ID);
  ShowState();
}

void AchievementView::ShowState() {
  const bool isUnlocked = m_vm->IsUnlocked.Value();
  const bool IsViewed = GameDataTool::IsViewedAchievement(static_cast<AchievementType>(UIParameters().ID));
  m_gift->Owner().SetActive(isUnlocked && !IsViewed);
  m_completed->SetActive(IsViewed);
  // A locked card shows either its progress, if it counts something, or the lock.
  m_progress->Owner().SetActive(!isUnlocked && m_vm->IsStatType.Value());
  m_lock->SetActive(!isUnlocked && !m_vm->IsStatType.Value());
}

Routine AchievementView::ShowAnimation() {
  if (!UIParameters().IsShowAnimation) co_return;
  // Starts with no height and unfolds to full size.
  GetTransform().SetLocalScale({1, 0, 1});
  co_await DoScale(GetTransform(), Vec3::One(), 0.2f, TweenMode::Parabola).SetIsUnscaleTime(true);
}

void AchievementView::OnViewedClick() {
  // Recorded as viewed before the coins are paid; ShowState then hides the gift, so it can't be
  // clicked for a second reward.
  GameDataTool::AddHasViewedAchievement(static_cast<AchievementType>(UIParameters().ID));
  ManualReward::Pay(m_gift->GetTransform().Position(), ROIGlobalConfig::Get().achievementManualCoinReward);
  ShowState();
}

}  // namespace game
