/*
 * Keeps an on/off state and a knob in step. A click goes through SetToggle, which reports a
 * change, while Show only moves the knob and sets the mark, so owners can display a state without
 * hearing it back.
 */
#include "ui/screens/settings/SwitchItem.h"

#include "core/TransformExt.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(SwitchItem)

void SwitchItem::OnCreate() {
  // Read before Show moves the knob, since both ends are derived from it.
  m_originSelectPos = SelectButton->LocalPosition().x;
  Show(m_isOn, false);
  OnClick(*SwitchButton, [this] {
    AudioManager::Instance().PlayClickCommonAudio();
    SetToggle(!m_isOn, true);
  });
}

void SwitchItem::SetToggle(bool isOn, bool animate) {
  if (isOn == m_isOn) return;
  Show(isOn, animate);
  // Called after Show, so IsOn already gives the new state inside the callback.
  if (m_callback) m_callback(isOn);
}

void SwitchItem::Show(bool isOn, bool animate) {
  m_isOn = isOn;
  OnMark->SetActive(isOn);
  // The ends mirror each other around zero: off at -30 means on at 30.
  const float x = isOn ? -m_originSelectPos : m_originSelectPos;
  // A slide still running would otherwise carry the knob away from the place set below.
  StopAllTweenImmediately(*SelectButton);
  if (!animate) return TransformExt::SetLocalPositionX(*SelectButton, x);
  DoLocalTranslateX(*SelectButton, x, TweenTime).SetCustomCurve("Resilience").SetIsUnscaleTime(true);
}

void SwitchItem::SetEnable(bool isEnabled) { SwitchButton->SetInteractable(isEnabled); }

}  // namespace game
