/*
 * Ties image, text and group widgets to the tween players. OnCreate finds the widget, CreateTween
 * makes the tween to the target, OnTweenStart sets the start value and Revert makes the tween back
 * to it. CreateTween doesn't pass the start value on: the motion takes what it finds at its first
 * call, so OnTweenStart has to come before that.
 */
#include "fx/tweens/WidgetTweenPlayers.h"

#include "engine/interface/Image.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/scene/SceneObject.h"
#include "fx/tweens/UITweenExtension.h"

namespace game {

void ImageColorTweenPlayer::OnCreate() {
  m_image = GetComponent<Image>();
  m_originColor = m_image->GetColor();
}

Tween ImageColorTweenPlayer::CreateTween() {
  // Without this, a replay would show the last run's end colour until OnTweenStart.
  m_image->SetColor(m_originColor);
  return DoColor(*m_image, targetColor, duration, tweenMode);
}

void ImageColorTweenPlayer::OnTweenStart() { m_image->SetColor(startColor); }

// Sets no colour first, so it goes back from whatever the image shows, even from half-way.
Tween ImageColorTweenPlayer::Revert(float revertDuration) {
  return DoColor(*m_image, startColor, revertDuration, tweenMode);
}

template <class Widget>
void AlphaTweenPlayer<Widget>::OnCreate() {
  m_widget = GetComponent<Widget>();
}

template <class Widget>
Tween AlphaTweenPlayer<Widget>::CreateTween() {
  // Widget picks the overload of DoAlpha, and with it the tween's kind.
  return DoAlpha(*m_widget, targetAlpha, duration, tweenMode);
}

template <class Widget>
void AlphaTweenPlayer<Widget>::OnTweenStart() {
  m_widget->SetAlpha(startAlpha);
}

template <class Widget>
Tween AlphaTweenPlayer<Widget>::Revert(float revertDuration) {
  return DoAlpha(*m_widget, startAlpha, revertDuration, tweenMode);
}

// The template's members are defined only in this file, so a player for another widget must be
// instantiated here too.
REGISTER_CLASS(ImageColorTweenPlayer)
REGISTER_CLASS(ImageAlphaTweenPlayer)
REGISTER_CLASS(TextMeshUGUIAlphaTweenPlayer)
REGISTER_CLASS(CanvasGroupAlphaTweenPlayer)

}  // namespace game
