// The usual look of widgets: what they wear when a view doesn't dress them itself.
#pragma once

#include "engine/interface/Image.h"
#include "engine/interface/Text.h"

namespace engine {

struct Theme {
  static constexpr Color kInk{0.27f, 0.21f, 0.32f, 1};
  static constexpr Color kAccent{1, 0.78f, 0.32f, 1};
  static constexpr Color kGroove{0.9f, 0.87f, 0.88f, 1};

  // They are white, so that an image's colour gives them theirs.
  static const std::shared_ptr<Sprite>& Panel();   // a sheet with a soft shadow
  static const std::shared_ptr<Sprite>& Button();  // thick enough to be pressed
  static const std::shared_ptr<Sprite>& Tile();    // flat, with round corners
  static const std::shared_ptr<Sprite>& Field();   // with a fine line around
  static const std::shared_ptr<Sprite>& Pill();
  static const std::shared_ptr<Sprite>& Knob();
  static const std::shared_ptr<Sprite>& Check();
  static const std::shared_ptr<Sprite>& Arrow();  // points down

  // A rectangle that fills its parent.
  static UIRect& AddRect(Transform& parent, const char* name);
  static Image& AddImage(Transform& parent, const char* name, const std::shared_ptr<Sprite>& sprite,
                         Color color);
  static Text& AddText(Transform& parent, const char* name, Alignment alignment, Color color = kInk);
};

}  // namespace engine
