// What everything that can be seen in the world has in common.
#pragma once

#include <memory>
#include <vector>

#include "engine/picture/Material.h"
#include "engine/scene/Component.h"

namespace engine {

class DrawList;

class Renderer : public Component {
 public:
  // All there are, also those that can't be seen now.
  static const std::vector<Renderer*>& All();
  ~Renderer() override;

  // A renderer draws itself once with each of its materials, on top of each other. There is at least one.
  const std::vector<std::shared_ptr<Material>>& SharedMaterials() const;
  const std::shared_ptr<Material>& SharedMaterial() const { return SharedMaterials()[0]; }
  void SetSharedMaterials(std::vector<std::shared_ptr<Material>> shared);
  void SetSharedMaterial(std::shared_ptr<Material> shared) { SetSharedMaterials({std::move(shared)}); }
  // A copy that only this renderer uses, made when first asked for.
  std::shared_ptr<Material> OwnMaterial(size_t slot = 0);

  // Values that replace the material's for this renderer alone.
  const MaterialProperties& Properties(size_t slot = 0) const;
  void SetProperties(MaterialProperties properties, size_t slot = 0);

  // Where it is in the world.
  virtual Bounds WorldBounds() const = 0;
  // Adds what a camera shall see of it.
  virtual void AddTo(DrawList& list) const = 0;

  std::vector<std::shared_ptr<Material>> materials;
  bool castsShadows = true;
  bool receivesShadows = true;
  // Among half-transparent things and canvases, higher ones come later.
  int sortingLayer = 0;
  int sortingOrder = 0;
  FIELDS(Renderer, materials, castsShadows, receivesShadows, sortingLayer, sortingOrder)

 protected:
  Renderer();

 private:
  size_t m_index;  // among all
  std::vector<std::shared_ptr<Material>> m_own;
  std::vector<MaterialProperties> m_properties;
};

}  // namespace engine
