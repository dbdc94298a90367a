/*
 * Announces a new season in a popup: Init writes the text, and two routines pop the root in and
 * out with a sound.
 */
#include "challenge/ranks/UnlockNewSeasonView.h"

#include "fx/sound/AudioManager.h"
#include "ui/UIAnimation.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(UnlockNewSeasonView)

void UnlockNewSeasonView::Init() {
  // The number is a translated text too: season 2 looks up Number_2, which is then put into the
  // content.
  const std::string number = I18NVM::TextOf(Format("Number_{0}", UIParameters().seasonID));
  SetUsingFont(content).SetText(I18NVM::TextOf("NewSeasonPopup_Content", number));
}

Routine UnlockNewSeasonView::ShowAnimation() {
  AudioManager::Instance().PlayAudio(AudioType::ui_pop_trap);
  co_await UIAnimation::PopIn(m_root, 0.2f, TweenMode::Resilience);
}

Routine UnlockNewSeasonView::HideAnimation() {
  AudioManager::Instance().PlayClickCloseAudio();
  co_await UIAnimation::PopOut(m_root, 0.15f, TweenMode::Accelerated);
}

}  // namespace game
