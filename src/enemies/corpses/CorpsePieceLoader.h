// Keeps the pieces that units lose, for the running level. There is one: Corpse::CorpseLoader().
#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "core/GameObjectPool.h"
#include "core/TSingleton.h"
#include "engine/scene/Routine.h"

namespace game {

class CorpsePiece;

class CorpsePieceLoader : public TSingleton<CorpsePieceLoader> {
 public:
  // Loads the pieces of these enemies, by their ids.
  static Routine Preload(std::set<int> enemyIDs);
  // Makes their pools when a level starts.
  void Init();
  // One of each piece of the stage (from 1), switched on. Those of an enemy that wasn't foreseen are loaded
  // now.
  std::vector<CorpsePiece*> GetPieces(int id, int stage);
  void RecyclePiece(CorpsePiece* piece);
  // At the end of a level, with all pieces that lie about. Init makes the same pools again.
  void Clear();

 private:
  friend class TSingleton<CorpsePieceLoader>;
  CorpsePieceLoader() = default;

  using Stages = std::map<int, std::vector<std::shared_ptr<GameObjectPool>>>;  // by index, from 0
  Stages& loadEnemyPieces(int id);
  Transform& Root();

  std::set<int> m_foreseen;
  std::map<int, Stages> m_piecePools;                                   // by enemy
  std::map<std::string, std::shared_ptr<GameObjectPool>> m_poolsByKey;  // kinds share many pieces
  Ref<Transform> m_poolRoot;
};

}  // namespace game
