#include "ui/screens/unlocks/UnlockPopup.h"

#include "fx/sound/AudioManager.h"
#include "ui/UIAnimation.h"
#include "ui/UIManager.h"

namespace game {

void UnlockPopup::Init() {
  DimmingView::Init();
  AudioManager::Instance().PlayAudio(AudioType::ui_pop_hell);
}

Routine UnlockPopup::Grow() { co_await UIAnimation::PopIn(m_root, 0.2f, TweenMode::Resilience); }
Routine UnlockPopup::Shrink() { co_await UIAnimation::PopOut(m_root, 0.15f, TweenMode::Accelerated); }

}  // namespace game
