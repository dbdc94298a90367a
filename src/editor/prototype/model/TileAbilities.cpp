/*
 * Gives tiles their behaviour in test play, one small class for each ability flag. Tile_::Init
 * splits the row's flags with GetTypeList and has Create make an object for each. The collider
 * abilities do their work once, in Init, while the one for start tiles listens for GenEnemy, runs
 * a routine that sends out enemies, and reports its end to the level.
 */
#include "editor/prototype/model/TileAbilities.h"

#include "core/EventIds.h"
#include "core/EventManager_.h"
#include "core/Subscriptions.h"
#include "core/events/LevelLogicEvent.h"
#include "editor/prototype/model/Rounds.h"
#include "editor/prototype/model/Terrain.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "engine/physics/BoxCollider.h"

namespace game::prototype {

namespace {

bool IsFloorTile(const Tile_& tile) { return TileTypeExt_::GetLayer(tile.Type()) == 0; }

// A cube on the floor that the pointer hits.
class TA_GenInteractableCollider : public ATileAbility {
 public:
  using ATileAbility::ATileAbility;
  void Init(const Arguments*) override {
    // The map's root already has a collider in this layer whose top is the floor.
    if (IsFloorTile(tile)) return;
    Terrain::GenColliderObject("InteractableCollider", "Untagged", Terrain::interactLayer,
                               Vec3::Up() * Grid::HalfSize, Vec3::One(), &tile.GetTransform(), false);
  }
};

// A column that nothing is thrown over.
class TA_GenWallCollider : public ATileAbility {
 public:
  using ATileAbility::ATileAbility;
  void Init(const Arguments*) override {
    if (IsFloorTile(tile)) return;
    SceneObject& wall =
        Terrain::GenColliderObject("Wall", "Wall", "Wall", {}, Vec3::One(), &tile.GetTransform(), false);
    wall.Get<BoxCollider>()->SetSize(Vec3(1, 100, 1) * Grid::Size);
    // The column is 100 cells high, so a centre at 50 puts its foot at 50 - 100 / 2 = 0, the
    // tile's origin.
    wall.Get<BoxCollider>()->SetCenter(Vec3::Up() * (50 * Grid::Size));
  }
};

// Only marks the tile.
class TA_CanCreateTrap : public ATileAbility {
 public:
  using ATileAbility::ATileAbility;
};

// Sends out the enemies of a round, and tells when they have all left.
class TA_GenEnemy : public ATileAbility {
 public:
  using ATileAbility::ATileAbility;
  void Init(const Arguments*) override {
    m_subscriptions.Add(EnemyEvent::GenEnemy, {this, &TA_GenEnemy::GenEnemy});
  }
  void Destroy() override { m_subscriptions.Clear(); }

 private:
  // The event reaches the start tiles together, and the answer true tells the level that this one
  // took the job. Without a target nothing is sent and the answer is false, so the level doesn't
  // wait for it.
  bool GenEnemy(Int2 cell, std::shared_ptr<Rounds::EnemyGenInfo> info) {
    if (cell != tile.OriginCenterGridIndex || !Vector2IntExt::IsValid(info->Target)) return false;
    Log::Info("{0}: gen enemey in {1}", tile.Owner().Name(), CellText(cell));
    tile.StartRoutine(Spawn(std::move(info)));
    return true;
  }

  // Holds the info by value, so that it outlives the waits. The ids are a copy made at the start;
  // Target and GenSpeed are read again for each enemy.
  Routine Spawn(std::shared_ptr<Rounds::EnemyGenInfo> info) const {
    for (std::queue<int> ids = info->GetEnemyQueueTemp(); !ids.empty(); ids.pop()) {
      EnemyGenerator::Instance().Generate(ids.front(), tile.OriginCenterGridIndex, info->Target,
                                          tile.GetTransform());
      // Also waits after the last one: three enemies at 2 seconds leave at 0, 2 and 4, and the end
      // is told at 6.
      co_await Seconds(info->GenSpeed);
    }
    EventManager_::Instance().DispatchEvent<LevelLogicEvent::DeactiveStartPoint>();
  }

  Subscriptions m_subscriptions;
};

}  // namespace

std::vector<TileAbilityType> TileAbilityTypeExt::GetTypeList(TileAbilityType all) {
  std::vector<TileAbilityType> flags;
  // The loop ends when the bit is shifted out of the unsigned and leaves 0. A value of 5 gives 1
  // and 4.
  for (unsigned bit = 1; bit != 0; bit <<= 1)
    if (static_cast<unsigned>(all) & bit) flags.push_back(static_cast<TileAbilityType>(bit));
  return flags;
}

std::unique_ptr<ATileAbility> ATileAbility::Create(TileAbilityType type, Tile_& tile) {
  switch (type) {
    case TileAbilityType::GenInteractableCollider:
      return std::make_unique<TA_GenInteractableCollider>(tile);
    case TileAbilityType::GenWallCollider:
      return std::make_unique<TA_GenWallCollider>(tile);
    case TileAbilityType::CanCreateTrap:
      return std::make_unique<TA_CanCreateTrap>(tile);
    case TileAbilityType::GenEnemy:
      return std::make_unique<TA_GenEnemy>(tile);
    default:
      // Tile_::Init skips a flag that gets null here.
      return nullptr;
  }
}

}  // namespace game::prototype
