/*
 * Puts one copy of a material on the renderers below a unit and takes it off again; the caller
 * keeps the copy from AddShareMaterial to name it to RemoveShareMaterial.
 */
#include "enemies/skills/EnemySkillUtilities.h"

#include "enemies/EnemyController.h"
#include "engine/picture/Renderer.h"
#include "fx/effects/Coats.h"

namespace game {

std::shared_ptr<Material> EnemySkillUtilities::AddShareMaterial(const std::shared_ptr<Material>& material,
                                                                EnemyController* enemy) {
  if (!material || !enemy) return nullptr;
  // Made once for the whole unit, so that changes to it leave the source material alone.
  const std::shared_ptr<Material> copy = material->Copy();
  for (Renderer* renderer : enemy->Owner().GetAllInChildren<Renderer>()) PutOnCoat(*renderer, copy);
  return copy;
}

void EnemySkillUtilities::RemoveShareMaterial(const std::shared_ptr<Material>& material,
                                              EnemyController* enemy) {
  if (!material || !enemy) return;
  for (Renderer* renderer : enemy->Owner().GetAllInChildren<Renderer>(true)) TakeOffCoat(*renderer, material);
}

}  // namespace game
