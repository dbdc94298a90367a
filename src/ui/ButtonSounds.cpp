#include "engine/interface/Pointer.h"
#include "fx/sound/AudioManager.h"

namespace game {

// What a button sounds like under the pointer. The styles of buttons have it.
class ButtonSounds : public Component, public PointerEnterHandler, public PointerReleaseHandler {
 public:
  bool closes = false;
  FIELDS(ButtonSounds, closes)

  void OnPointerEnter(PointerEvent&) override {
    if (IsEnabled()) AudioManager::Instance().PlaySuspendAudio();
  }
  void OnPointerRelease(PointerEvent&) override {
    if (!IsEnabled()) return;
    if (closes)
      AudioManager::Instance().PlayClickCloseAudio();
    else
      AudioManager::Instance().PlayClickCommonAudio();
  }
};
REGISTER_CLASS(ButtonSounds)

}  // namespace game
