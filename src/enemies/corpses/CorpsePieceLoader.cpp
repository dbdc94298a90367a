/*
 * Finds, pools and hands out the pieces that units lose. Preload notes the expected enemies and
 * fetches their templates, so it must run before Init, which builds the pools from that note.
 * GetPieces takes pieces from the pools and marks each with its pool, by which RecyclePiece later
 * returns it.
 */
#include "enemies/corpses/CorpsePieceLoader.h"

#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "core/TransformExt.h"
#include "core/Walls.h"
#include "core/assets/AssetsManager.h"
#include "enemies/corpses/CorpsePiece.h"
#include "enemies/corpses/CorpseResourceInfo.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/physics/Physics.h"

namespace game {

namespace {

constexpr int kIdlePieces = 5;

std::string getPrefabName(int id) {
  const EnemyInfo* row = CfgManager::GetTable<EnemyInfoTable>().GetRecord(id);
  if (!row) return "";
  // For "Enemies/Ogre.prefab" the result is "Ogre". Without a slash rfind gives npos, and npos + 1
  // is 0, so the whole string is taken.
  const std::string file = row->Res.substr(row->Res.rfind('/') + 1);
  return file.substr(0, file.find('.'));
}

std::vector<KeyInfo> PieceKeysOf(int id) {
  const auto info = AssetsManager::Instance().GetAsset<CorpseResourceInfo>("CorpseResourceInfo");
  const std::vector<KeyInfo>* keys = info ? info->GetKeys(getPrefabName(id)) : nullptr;
  return keys ? *keys : std::vector<KeyInfo>();
}

}  // namespace

Routine CorpsePieceLoader::Preload(std::set<int> enemyIDs) {
  Instance().m_foreseen = enemyIDs;
  // A set, because kinds that share a piece would list its key twice.
  std::set<std::string> keys;
  for (const int id : enemyIDs)
    for (const KeyInfo& key : PieceKeysOf(id)) keys.insert(key.Key);
  if (keys.empty()) co_return;
  const AssetsManager::Keys list(keys.begin(), keys.end());
  co_await AssetsManager::Instance().LoadAssetsToCacheCoroutine<ObjectTemplate>(list);
}

void CorpsePieceLoader::Init() {
  Clear();
  for (const int id : m_foreseen) loadEnemyPieces(id);
}

Transform& CorpsePieceLoader::Root() {
  if (m_poolRoot) return *m_poolRoot;
  m_poolRoot = &SceneObject::Create("CorpsePiecePoolRoot").GetTransform();
  // Pieces meet nothing but the map: where a crowd falls, they would be a heap that takes long to settle.
  for (int layer = 0; layer < Layers::kCount; ++layer)
    if (!Layers::Has(MapMask(), layer)) Physics::IgnoreContacts(Layers::Find("Debris"), layer);
  return *m_poolRoot;
}

CorpsePieceLoader::Stages& CorpsePieceLoader::loadEnemyPieces(int id) {
  // The entry is made even when no pieces are found, so the keys are looked up once for each enemy
  // until Clear.
  const auto [stages, isNew] = m_piecePools.try_emplace(id);
  if (!isNew) return stages->second;
  for (const KeyInfo& key : PieceKeysOf(id)) {
    const auto source = AssetsManager::Instance().GetAsset<ObjectTemplate>(key.Key);
    if (!source) continue;
    auto& pool = m_poolsByKey[key.Key];
    if (!pool) pool = std::make_shared<GameObjectPool>(source, kIdlePieces, &Root());
    stages->second[key.Index].push_back(pool);
  }
  return stages->second;
}

std::vector<CorpsePiece*> CorpsePieceLoader::GetPieces(int id, int stage) {
  std::vector<CorpsePiece*> pieces;
  // Stages count from 1 and indices from 0. A stage without pieces gets an empty list here, so the
  // result is empty.
  for (const auto& pool : loadEnemyPieces(id)[stage - 1]) {
    SceneObject& object = pool->Pop();
    CorpsePiece& piece = GetOrAddComponent<CorpsePiece>(object);
    object.SetActive(true);
    piece.ID = id;
    piece.Stage = stage;
    piece.Pool = pool;
    pieces.push_back(&piece);
  }
  return pieces;
}

void CorpsePieceLoader::RecyclePiece(CorpsePiece* piece) {
  if (!piece) return;
  // After Clear the pool may be gone while a piece still lives; the piece is then destroyed
  // instead.
  if (const auto pool = piece->Pool.lock())
    pool->Push(&piece->Owner());
  else
    Destroy(&piece->Owner());
}

void CorpsePieceLoader::Clear() {
  m_piecePools.clear();
  m_poolsByKey.clear();
  if (m_poolRoot) Destroy(&m_poolRoot->Owner());
  // Makes the next Root() create a new parent.
  m_poolRoot = nullptr;
}

}  // namespace game
