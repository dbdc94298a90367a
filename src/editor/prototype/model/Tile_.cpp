/*
 * Ties a placed tile to its table row and runs its abilities.
 */
#include "editor/prototype/model/Tile_.h"

#include "editor/prototype/model/TileManager.h"

namespace game::prototype {

// The ID must have a row, as the pointer is not checked.
const TileInfo_& Tile_::Info() const { return *TileManager::Instance().GetTileInfo(ID); }

// Relative to the present rotation; 2 turns by -180 degrees.
void Tile_::Turn(int quarters) {
  GetTransform().Rotate({0, -90.0f * static_cast<float>(quarters), 0}, false);
}

void Tile_::Init() {
  for (const auto& ability : abilities) ability->Reset();
  // Later calls end here, so no ability subscribes twice.
  if (!abilities.empty()) return;
  for (const TileAbilityType type : TileAbilityTypeExt::GetTypeList(Info().TileAbilityTypes)) {
    auto ability = ATileAbility::Create(type, *this);
    if (!ability) continue;
    ability->Init(Info().TileAbilityArgs.Find(type));
    abilities.push_back(std::move(ability));
  }
}

void Tile_::Destroy() {
  for (const auto& ability : abilities) ability->Destroy();
}

}  // namespace game::prototype
