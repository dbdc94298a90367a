/*
 * Fades in a single picture, then keeps a mask up for a short time so that a hasty tap can't
 * dismiss it. The caller's callback runs on closing.
 */
#include "ui/screens/rewards/GetItemViewV2.h"

#include "engine/interface/WidgetGroup.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/UITweenExtension.h"
#include "ui/UISpriteResources.h"

namespace game {

REGISTER_CLASS(GetItemViewV2)

void GetItemViewV2::Init() {
  m_callBack = UIParameters().callBack;
  AudioManager::Instance().PlayAudio(AudioType::get_item);
  m_shine->SetActive(false);
  m_inputMask->SetActive(true);
  m_picture->SetSprite(UISpriteResources::LoadSprite(UIParameters().atlasPath, UIParameters().picPath));
}

Routine GetItemViewV2::ShowAnimation() {
  m_group->SetAlpha(0);
  co_await DoAlpha(*m_group, 1, 0.12f, TweenMode::Smooth).SetIsUnscaleTime(true);
  m_shine->SetActive(true);
  // Counted in real seconds from the end of the fade.
  co_await RealSeconds(Delay);
  m_inputMask->SetActive(false);
}

void GetItemViewV2::Cancel() {
  if (!m_inputMask->IsActiveSelf()) DimmingView::Cancel();
}

void GetItemViewV2::Clear() {
  // Emptied before the call, so it runs once per showing.
  if (const Action closed = std::exchange(m_callBack, nullptr)) closed();
}

}  // namespace game
