// What the sections of the shop's row are written on.
#pragma once

#include "engine/base/Math.h"
#include "ui/UIView.h"

namespace game {

class ShopSection : public IUIView {
 public:
  // Set in the template.
  Vec2 location;
  float width = 0;  // that it takes in the row, with the gap behind it
  FIELDS_EXTENDING(ShopSection, IUIView, location, width)

  Vec2 GetLocation() const { return location; }
  float GetWidth() const { return width; }
};

template <class TParams = NoParams>
using ShopItemBase = UIView<TParams, ShopSection>;

}  // namespace game
