// Changes of one value of a widget.
#pragma once

#include "core/Game.h"
#include "engine/interface/Graphic.h"
#include "engine/interface/UIRect.h"

namespace game {

namespace TransformExt {
inline void SetAnchoredPositionX(UIRect& rect, float value) {
  rect.SetAnchoredPosition({value, rect.AnchoredPosition().y});
}
inline void SetAnchoredPositionY(UIRect& rect, float value) {
  rect.SetAnchoredPosition({rect.AnchoredPosition().x, value});
}
// Of the size delta.
inline void SetWidth(UIRect& rect, float value) { rect.SetSizeDelta({value, rect.SizeDelta().y}); }
inline void SetHeight(UIRect& rect, float value) { rect.SetSizeDelta({rect.SizeDelta().x, value}); }
}  // namespace TransformExt

namespace ImageExtension {
inline void SetAlpha(Graphic& image, float alpha) { image.SetColor(image.GetColor().WithAlpha(alpha)); }
}  // namespace ImageExtension

}  // namespace game
