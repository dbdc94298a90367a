/*
 * Gives a text in the world a canvas of its own on creation, unless its object already has one.
 */
#include "engine/interface/WorldText.h"

#include "engine/interface/Canvas.h"
#include "engine/scene/SceneObject.h"

namespace engine {

REGISTER_CLASS(WorldText);

namespace {
class WorldCanvas : public Canvas {
 public:
  WorldCanvas() : Canvas(CanvasPlace::World) {}
};
}  // namespace

void WorldText::OnCreate() {
  Text::OnCreate();
  if (!GetComponent<Canvas>()) Owner().Add<WorldCanvas>();
}

}  // namespace engine
