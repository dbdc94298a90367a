#include "enemies/skills/EnemySkillUtilities.h"

#include "enemies/EnemyController.h"
#include "engine/picture/Renderer.h"

namespace game {

std::shared_ptr<Material> EnemySkillUtilities::AddShareMaterial(const std::shared_ptr<Material>& material,
                                                                EnemyController* enemy) {
  if (!material || !enemy) return nullptr;
  const std::shared_ptr<Material> copy = material->Copy();
  for (Renderer* renderer : enemy->Owner().GetAllInChildren<Renderer>()) {
    auto materials = renderer->SharedMaterials();
    materials.push_back(copy);
    renderer->SetSharedMaterials(std::move(materials));
  }
  return copy;
}

void EnemySkillUtilities::RemoveShareMaterial(const std::shared_ptr<Material>& material,
                                              EnemyController* enemy) {
  if (!material || !enemy) return;
  for (Renderer* renderer : enemy->Owner().GetAllInChildren<Renderer>(true)) {
    auto materials = renderer->SharedMaterials();
    if (std::erase(materials, material) > 0) renderer->SetSharedMaterials(std::move(materials));
  }
}

}  // namespace game
