#pragma once

namespace game {

// What a tween animates. A component has at most one tween of each kind.
enum class TweenValue {
  Position,
  Scale,
  Rotation,
  Value,  // nobody's: as many as you like
  NumberRoll,
  CanvasGroupAlpha,
  ImageAlpha,
  ImageColor,
  PositionX,
  PositionY,
  PositionZ,
  BezierTranslate,
  BezierDirection,
  ForwardAxis,
  UpAxis,
  LineWidth,
  RectTransformSize,
  RectTransformPosition,
  TMP_Alpha,
  ImageFillAmount,
};

}  // namespace game
