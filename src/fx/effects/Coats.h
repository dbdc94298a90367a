// A coat is a material that a renderer wears for a while over its own.
#pragma once

#include <memory>

#include "core/Game.h"
#include "engine/picture/Renderer.h"

namespace game {

inline void PutOnCoat(Renderer& renderer, std::shared_ptr<Material> coat) {
  auto materials = renderer.SharedMaterials();
  materials.push_back(std::move(coat));
  renderer.SetSharedMaterials(std::move(materials));
}

inline void TakeOffCoat(Renderer& renderer, const std::shared_ptr<Material>& coat) {
  auto materials = renderer.SharedMaterials();
  if (std::erase(materials, coat) > 0) renderer.SetSharedMaterials(std::move(materials));
}

}  // namespace game
