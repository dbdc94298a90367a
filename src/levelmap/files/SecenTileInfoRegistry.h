// How the kinds of tiles look: by their SceneTileKey, for a level, a chapter, all of them, or the challenge.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/Game.h"
#include "engine/assets/Asset.h"

namespace game {

// The keys that every set has; others may be added.
enum class SceneTileKey {
  TrapWall,
  MoveWall,
  IceWall,
  IceWallEx,
  PortalWall,
  SceneTrap,
  BuffRoad,
  Fence,
  Max
};
ENUM_NAMES(SceneTileKey, TrapWall, MoveWall, IceWall, IceWallEx, PortalWall, SceneTrap, BuffRoad, Fence, Max)

// Templates are named by their addresses, so that a level loads only its own.
struct TileReference {
  std::string Key;
  std::string Prefab;  // empty: not set
  FIELDS(TileReference, Key, Prefab)
};
struct SceneTileInfo {
  std::vector<TileReference> TilePrefab;
  FIELDS(SceneTileInfo, TilePrefab)
};
struct LevelSecenTileInfo {
  int Level = 0;
  SceneTileInfo SecenInfo;
  FIELDS(LevelSecenTileInfo, Level, SecenInfo)
};
struct ChapterSecenTileInfo {
  int Chapter = 0;
  SceneTileInfo DefualtInfo;
  std::vector<LevelSecenTileInfo> LevelInfo;
  FIELDS(ChapterSecenTileInfo, Chapter, DefualtInfo, LevelInfo)
};

struct TileReferenceRandom {
  std::string Key;
  std::vector<std::string> Prefabs;
  FIELDS(TileReferenceRandom, Key, Prefabs)
};
struct SceneTileInfoRandomAble {
  std::vector<TileReferenceRandom> TilePrefab;
  FIELDS(SceneTileInfoRandomAble, TilePrefab)
};
struct DareTileInfo {
  SceneTileInfoRandomAble SecenInfo;
  FIELDS(DareTileInfo, SecenInfo)
};

class SecenTileInfoRegistry : public DataAsset {
 public:
  SceneTileInfo GlobalDefaultTileInfo;
  game::DareTileInfo DareTileInfo;
  std::vector<ChapterSecenTileInfo> ChapterInfo;
  FIELDS(SecenTileInfoRegistry, GlobalDefaultTileInfo, DareTileInfo, ChapterInfo)

  // The level's, else the chapter's, else everybody's. Empty when there is none.
  std::string GetTileReference(int chapter, int level, const std::string& key) const;
  // One of the challenge's by chance, else everybody's.
  std::string GetDareTileReference(const std::string& key) const;
};

// The templates that the game's registry names. None, with an error in the log, when it names none.
namespace SecenInfoConfig {
std::shared_ptr<ObjectTemplate> GetTileReference(int chapter, int level, const std::string& key);
std::shared_ptr<ObjectTemplate> GetDareTileReference(const std::string& key);
}  // namespace SecenInfoConfig

}  // namespace game
