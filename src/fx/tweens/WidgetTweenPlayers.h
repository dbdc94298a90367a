// Players that colour and fade the widget on their object.
#pragma once

#include "engine/base/Math.h"
#include "fx/tweens/ATweenPlayer.h"

namespace game {

// Each player keeps a Ref to its widget, which is found in OnCreate, and the start and target
// values that its tweens run between; duration and mode come from the base. Colour has a class of
// its own, which also remembers the image's first colour. Alpha is one template for the widgets
// that DoAlpha accepts.
class ImageColorTweenPlayer : public ATweenPlayer {
 public:
  void OnCreate() override;

  Color startColor, targetColor;
  FIELDS_EXTENDING(ImageColorTweenPlayer, ATweenPlayer, startColor, targetColor)

 protected:
  Tween CreateTween() override;
  void OnTweenStart() override;
  Tween Revert(float revertDuration) override;

 private:
  Ref<Image> m_image;
  Color m_originColor;  // seen during the delay
};

template <class Widget>
class AlphaTweenPlayer : public ATweenPlayer {
 public:
  void OnCreate() override;

  float startAlpha = 0, targetAlpha = 0;
  FIELDS_EXTENDING(AlphaTweenPlayer, ATweenPlayer, startAlpha, targetAlpha)

 protected:
  Tween CreateTween() override;
  void OnTweenStart() override;
  Tween Revert(float revertDuration) override;

 private:
  Ref<Widget> m_widget;
};

// These add nothing but a plain class name for each instance of the template, under which it is
// registered.
class ImageAlphaTweenPlayer : public AlphaTweenPlayer<Image> {};
class TextMeshUGUIAlphaTweenPlayer : public AlphaTweenPlayer<Text> {};
class CanvasGroupAlphaTweenPlayer : public AlphaTweenPlayer<WidgetGroup> {};

}  // namespace game
