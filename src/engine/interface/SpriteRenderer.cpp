/*
 * Gives a sprite a quad in the world, sized by dividing its look's size by unitsPerMeter.
 */
#include "engine/interface/SpriteRenderer.h"

#include "engine/interface/Sprite.h"

namespace engine {

REGISTER_CLASS(SpriteRenderer)

void SpriteRenderer::Fit() {
  shape = ShapeKind::Quad;
  if (!sprite) return;
  texture = sprite->WholeTexture();
  const Vec2 units = sprite->look.size / unitsPerMeter;
  size = {units.x, units.y, 1};
}

}  // namespace engine
