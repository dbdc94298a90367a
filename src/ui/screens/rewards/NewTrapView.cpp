/*
 * Presents a trap on a card. The widgets are bound to the view model once, so Init only has to
 * update the model for the text and icons to follow. Init also records the trap as seen and
 * announces it to listeners, and the open style decides how the card comes in.
 */
#include "ui/screens/rewards/NewTrapView.h"

#include "core/EventManager_.h"
#include "core/UIViewName.h"
#include "core/events/AchievementEvent.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "savedata/GameDataTool.h"
#include "traps/TrapInfoConfigManager.h"
#include "ui/UIAnimation.h"
#include "ui/binding/Bindings.h"
#include "ui/ingame/trapinfo/TrapInfoDetailView.h"

namespace game {

REGISTER_CLASS(NewTrapView)

namespace {
constexpr float kTrapCardHeight = 327;
}

void NewTrapView::InitOnce() {
  BindSpriteFrom(m_icon, trapInfoVM->Icon);
  BindSpriteFrom(m_typeIcon, trapInfoVM->TypeIcon);
  BindValueFrom(m_name, trapInfoVM->TrapName);
  BindValueFrom(m_type, trapInfoVM->Type);
  BindValueFrom(m_info, trapInfoVM->TrapDescription);
}

void NewTrapView::Init() {
  AudioManager::Instance().PlayAudio(AudioType::ui_pop_trap);
  const int id = UIParameters().TrapID;
  if (const auto trap = TrapInfoConfigManager::Instance().GetConfig(id)) {
    trapInfoVM->UpdateInfo(trap);
    // Detail rows and the plain line exclude each other: the line shows only when the trap has no
    // details.
    m_details->Owner().SetActive(!trap->detailInfoDatas.empty());
    m_line->SetActive(trap->detailInfoDatas.empty());
    TrapInfoDetailView::OpenRows(detailViews, *trap, {.textColor = detailTextColor}, m_details,
                                 UIViewName::TrapInfoDetailView_L);
  }
  GameDataTool::ViewNewTrapTips(id);
  EventManager_::Instance().DispatchEvent(AchievementEvent::CheckTrap{.trapID = id});
}

Routine NewTrapView::ShowAnimation() {
  const bool rises = UIParameters().OpenStyle == 1;
  // Style 1 starts at 0 and climbs to the card height, as if out of the box; other styles start
  // there and only scale.
  m_root->SetLocalPosition({0, rises ? 0 : kTrapCardHeight, 0});
  if (!rises) {
    co_await UIAnimation::Scale(true, Vec3::One(), m_root.Get());
    co_return;
  }
  // Not awaited, so the rise and the pop-in below share the same 0.3 seconds.
  DoLocalTranslateY(m_root, kTrapCardHeight, 0.3f).SetCustomCurve("Parabola").SetIsUnscaleTime(true);
  co_await UIAnimation::PopIn(m_root, 0.3f, TweenMode::Accelerated);
}

Routine NewTrapView::HideAnimation() { co_await UIAnimation::PopOut(m_root, 0.1f, TweenMode::Smooth); }

}  // namespace game
