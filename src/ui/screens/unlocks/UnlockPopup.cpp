/*
 * Plays the popup's sound each time Init runs.
 */
#include "ui/screens/unlocks/UnlockPopup.h"

#include "fx/sound/AudioManager.h"
#include "ui/UIManager.h"

namespace game {

void UnlockPopup::Init() { AudioManager::Instance().PlayAudio(AudioType::ui_pop_hell); }

}  // namespace game
