// Turns descriptions of sprites into pixels. For the sources of this folder only.
#pragma once

#include <string_view>

#include "engine/interface/Sprite.h"
#include "engine/picture/Bitmap.h"

namespace engine {

// Margins included.
Bitmap PaintSprite(const SpriteLook& look, float margin, float pixelsPerUnit);

// What the shape leaves out of its rectangle, in white.
Bitmap PaintSurroundings(const SpriteLook& look, float pixelsPerUnit);

// A neat tile with the initials of a name.
SpriteLook StandIn(std::string_view name);

}  // namespace engine
