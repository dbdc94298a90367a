// A small picture of an object's solid shapes, made without the graphics card.
#pragma once

#include "engine/picture/Bitmap.h"

namespace engine {

class SceneObject;

// Seen from ahead (+z), a little from the side and from above, as large as a square of so many pixels allows,
// with a dark line around it. The object need not be awake; its children that are switched off are left out.
Bitmap PaintPortrait(const SceneObject& model, int pixels);

}  // namespace engine
