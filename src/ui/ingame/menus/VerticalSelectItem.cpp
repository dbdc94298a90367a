/*
 * Switches a menu entry between its normal and highlighted look, with sound only when the pointer
 * enters.
 */
#include "ui/ingame/menus/VerticalSelectItem.h"

#include "fx/sound/AudioManager.h"
#include "ui/UIAnimation.h"

namespace game {

REGISTER_CLASS(VerticalSelectItem)

void VerticalSelectItem::OnPointerEnter(PointerEvent&) {
  AudioManager::Instance().PlaySuspendAudio();
  Change(true);
}

void VerticalSelectItem::RevertItem() { Change(false); }

// The look that comes takes over at the width of the one that goes.
void VerticalSelectItem::Change(bool isOver) {
  constexpr float kSeconds = 0.2f;
  const float width = isOver ? 1.1f : 1;
  // Tweens still running from a quick move in and out would otherwise compete with the new ones.
  m_height.StopImmediately();
  m_width.StopImmediately();
  m_height = UIAnimation::TweenMovePreferredHeight(m_layout, isOver ? 90 : 77, kSeconds);
  // On entering, the lit background grows to 1.1 while the hidden one is set to 1.1 at once, so
  // that leaving shrinks from there to 1.
  m_width = UIAnimation::TweenMoveLocalScaleX(isOver ? OverBackground : UnOverBackground, width, kSeconds);
  (isOver ? UnOverBackground : OverBackground)->SetLocalScale({width, 1, 1});
  Over->SetActive(isOver);
  UnOver->SetActive(!isOver);
}

}  // namespace game
