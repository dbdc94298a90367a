// A sprite that stands in the world.
#pragma once

#include "engine/picture/ShapeRenderer.h"

namespace engine {

class Sprite;

class SpriteRenderer : public ShapeRenderer {
 public:
  std::shared_ptr<Sprite> sprite;
  float unitsPerMeter = 100;  // of the sprite's own size
  FIELDS_EXTENDING(SpriteRenderer, ShapeRenderer, sprite, unitsPerMeter)

  void OnEnable() override { Fit(); }
  // After the sprite has been set: takes its picture and its size.
  void Fit();
};

}  // namespace engine
