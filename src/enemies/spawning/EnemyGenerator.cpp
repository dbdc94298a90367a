/*
 * Creates enemies asynchronously and keeps the level's enemy count in step with them. The public
 * overloads build a Request; Expect counts it if needed and stores it under a number, and Load
 * starts loading with that number alone. Arrive takes the request out again, enlists the unit and
 * hands it to EnemyShow, which gets the function that puts it into play. Whatever fails or is
 * withdrawn on the way goes through Uncount, so that the count doesn't keep enemies that will not
 * come. The list, the uncounted IDs and the open requests are shared by all these steps.
 */
#include "enemies/spawning/EnemyGenerator.h"

#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "core/EventIds.h"
#include "core/EventManager.h"
#include "core/GlobalInfos.h"
#include "core/assets/AssetsManager.h"
#include "core/events/LevelLogicEvent.h"
#include "enemies/EnemyController.h"
#include "enemies/spawning/EnemyShow.h"
#include "levelmap/TerrainManager.h"
#include "savedata/RunningLevel.h"

namespace game {

namespace {

// Logs an unknown ID and returns null; the callers then drop the order, so their callback never
// runs.
const EnemyInfo* RowToGenerate(int enemyID) {
  const EnemyInfo* row = CfgManager::GetTable<EnemyInfoTable>().GetRecord(enemyID);
  if (!row) Log::Error("There is no enemy {0} in EnemyInfo", enemyID);
  return row;
}

LevelMode CurrentMode() { return RunningLevel::Get().CurrentLevelMode; }

}  // namespace

// Can be called again without harm, as an existing root is kept.
void EnemyGenerator::Init() {
  if (!m_enemyRoot) m_enemyRoot = &SceneObject::Create("EnemyRoot");
}

void EnemyGenerator::Generate(int enemyID, Int2 bornPoint, Int2 targetPoint, Callback callback, int DisplayID,
                              bool isGuineapig, bool dontAddRef) {
  Generate(enemyID, bornPoint, targetPoint, CurrentMode(), std::move(callback), DisplayID, isGuineapig,
           dontAddRef);
}

void EnemyGenerator::Generate(int enemyID, Int2 bornPoint, Int2 targetPoint, LevelMode enemyMode,
                              Callback callback, int DisplayID, bool isGuineapig, bool dontAddRef) {
  const Tile* tile = TerrainManager::Instance().GetTile(bornPoint);
  if (!tile)
    return Log::Error("Enemy {0} can't be born outside the map, at {1}*{2}", enemyID, bornPoint.x,
                      bornPoint.y);
  Generate(enemyID, tile->CraftPos(), targetPoint, Vec3(), enemyMode, std::move(callback), DisplayID,
           isGuineapig, dontAddRef);
}

void EnemyGenerator::Generate(int enemyID, Vec3 bornPos, Int2 targetPoint, Callback callback, int DisplayID,
                              bool dontAddRef) {
  Generate(enemyID, bornPos, targetPoint, Vec3(), std::move(callback), DisplayID, false, dontAddRef);
}

void EnemyGenerator::Generate(int enemyID, Vec3 bornPos, Int2 targetPoint, Vec3 startDir, Callback callback,
                              int DisplayID, bool isGuineapig, bool dontAddRef) {
  Generate(enemyID, bornPos, targetPoint, startDir, CurrentMode(), std::move(callback), DisplayID,
           isGuineapig, dontAddRef);
}

// Looks up the row and derives the birth cell from the position. The unit is counted only if its
// row belongs to the enemy camp and the caller hasn't set dontAddRef.
void EnemyGenerator::Generate(int enemyID, Vec3 bornPos, Int2 targetPoint, Vec3 startDir, LevelMode enemyMode,
                              Callback callback, int DisplayID, bool isGuineapig, bool dontAddRef) {
  const EnemyInfo* row = RowToGenerate(enemyID);
  if (!row) return;
  const Int2 bornPoint = TerrainManager::Instance().Position2GridIndex(bornPos, true);
  Load(Expect({row, bornPos, startDir, bornPoint, targetPoint, enemyMode, std::move(callback), DisplayID,
               isGuineapig, row->IsEnemyCamp && !dontAddRef}));
}

// Setting placeAt makes Arrive stop after Enlist, so this unit gets neither a display nor an
// InitEnemy event.
void EnemyGenerator::Generate(int enemyID, Int2 startPoint, Int2 targetPoint, Transform& startPointTrans) {
  if (const EnemyInfo* row = RowToGenerate(enemyID))
    Load(Expect({.row = row,
                 .bornPos = startPointTrans.Position(),
                 .bornPoint = startPoint,
                 .targetPoint = targetPoint,
                 .placeAt = &startPointTrans}));
}

// Counts the enemy now but loads it when the returned function is called with a target. If all
// copies of that function are destroyed without a call, the request is withdrawn and the count
// goes back down. An unknown ID gives a function that does nothing.
std::function<void(Int2)> EnemyGenerator::Announce(int enemyID, Vec3 place, int DisplayID) {
  const EnemyInfo* row = RowToGenerate(enemyID);
  if (!row) return [](Int2) {};
  const int number = Expect({.row = row,
                             .bornPos = place,
                             .bornPoint = TerrainManager::Instance().Position2GridIndex(place, true),
                             .enemyMode = CurrentMode(),
                             .DisplayID = DisplayID,
                             .isAddedRef = row->IsEnemyCamp});
  struct Coming {
    int number;
    bool isLoading = false;
    ~Coming() {
      if (!isLoading) Instance().GiveUp(number);
    }
  };
  // The shared pointer lets copies of the function share one Coming, so its destructor runs once,
  // with the last copy.
  return [coming = std::make_shared<Coming>(number)](Int2 targetPoint) {
    EnemyGenerator& generator = Instance();
    const auto expected = generator.m_expected.find(coming->number);
    if (expected == generator.m_expected.end()) return;  // the level has been cleared
    expected->second.targetPoint = targetPoint;
    // Must be set before loading, or the destructor would withdraw a request that is under way.
    coming->isLoading = true;
    generator.Load(coming->number);
  };
}

// Keeps only the address of the row, which must therefore stay valid until the unit has arrived.
void EnemyGenerator::Generate(const EnemyInfo& row, Int2 bornPoint, Int2 targetPoint, Callback callback,
                              int DisplayID) {
  Load(Expect({&row, TerrainManager::Instance().GridIndex2Position(bornPoint), Vec3(), bornPoint, targetPoint,
               CurrentMode(), std::move(callback), DisplayID}));
}

// Counts before anything is loaded, so the level already knows of enemies still on their way. The
// round is noted here too: a unit ordered in round 3 that arrives in round 4 gets a BornRound of
// 3.
int EnemyGenerator::Expect(Request request) {
  if (request.isAddedRef) {
    EventManager_::Instance().DispatchEvent(LevelLogicEvent::AddEnemy{request.row->ID, 1});
    EventManager::Instance().DispatchEvent(DataEvent::FreshEnemy);
  }
  request.round = GlobalInfos::Get(LevelLogicAttribute::CurrentRound);
  m_expected[++m_requestCount] = std::move(request);
  return m_requestCount;
}

// The callback carries the number and not the request, because the request may be withdrawn while
// the object loads. The number must be in m_expected here, or at() throws.
void EnemyGenerator::Load(int number) {
  const Request& request = m_expected.at(number);
  AssetsManager::Instance().InstantiateAsync(
      request.row->Res, request.bornPos, {},
      [number](SceneObject* object) { Instance().Arrive(number, object); },
      m_enemyRoot ? &m_enemyRoot->GetTransform() : nullptr);
}

// Takes the request out before its events are sent. A number no longer in the map does nothing, so
// nothing is uncounted twice.
void EnemyGenerator::GiveUp(int number) {
  if (const auto entry = m_expected.extract(number)) Uncount(entry.mapped());
}

void EnemyGenerator::Arrive(int number, SceneObject* object) {
  const auto entry = m_expected.extract(number);
  // Withdrawn during loading: GiveUp has already corrected the count, so only the object is left
  // to remove.
  if (!entry) return AssetsManager::Instance().DestroyGameobject(object);
  const Request& request = entry.mapped();
  // Loading gave no object, so the place in the count is returned.
  if (!object) return Uncount(request);
  bool isInPlay = false;  // from then on, its own end takes it off the count
  try {
    EnemyController& enemy = Enlist(*object, request);
    if (request.placeAt) return;
    // Stays inactive until the function built in Show switches it on.
    enemy.SetActive(false);
    isInPlay = true;
    Show(enemy, request);
  } catch (const std::exception& error) {
    Log::Error("{0}\nwhile generating enemy {1}", error.what(), request.row->ID);
    if (!isInPlay) {
      // Marked as not counted, because Uncount below already gives its place back.
      if (const auto* enemy = object->Get<EnemyController>()) m_notReferenceIDs.insert(enemy->InstanceId());
      Uncount(request);
    }
    AssetsManager::Instance().DestroyGameobject(object);
  }
}

// Lists the unit and fills it from the request. A missing EnemyController throws, and Arrive
// catches that, logs it and destroys the object.
EnemyController& EnemyGenerator::Enlist(SceneObject& object, const Request& request) {
  EnemyController* enemy = object.Get<EnemyController>();
  if (!enemy) throw std::runtime_error("Not Find EnemyController Component");
  m_enemyList.push_back(enemy);
  if (!request.isAddedRef && !request.placeAt) m_notReferenceIDs.insert(enemy->InstanceId());
  // The place may have moved while the object loaded, so its position is read again. If it is
  // gone, the unit stays at bornPos.
  if (request.placeAt && *request.placeAt) object.GetTransform().SetPosition((*request.placeAt)->Position());
  object.GetTransform().SetForward(request.startDir);
  enemy->BornRound = request.round;
  enemy->Init(*request.row, request.bornPoint, request.targetPoint, request.enemyMode, request.isGuineapig);
  return *enemy;
}

// The function holds its own copy of the callback, since the request ends with Arrive. The order
// matters: the unit is active before the callback, and the callback has done its part before
// InitEnemy is sent.
void EnemyGenerator::Show(EnemyController& enemy, const Request& request) {
  const auto begin = [enemy = Ref(&enemy), callback = request.callback] {
    enemy->SetActive(true);
    if (callback) callback(*enemy);
    EventManager_::Instance().DispatchEvent(LevelLogicEvent::InitEnemy{enemy->Info().ID, enemy});
  };
  EnemyShow::Instance().Display(request.DisplayID, enemy, request.bornPos, begin);
}

// The counterpart of Expect, for counted requests only: the +1 sent there is answered by a -1.
void EnemyGenerator::Uncount(const Request& request) {
  if (!request.isAddedRef) return;
  EventManager_::Instance().DispatchEvent(LevelLogicEvent::AddEnemy{request.row->ID, -1});
  EventManager::Instance().DispatchEvent(DataEvent::killEnemy, 0);
}

bool EnemyGenerator::IsNotReference(const EnemyController* enemy) const {
  return enemy && m_notReferenceIDs.contains(enemy->InstanceId());
}

void EnemyGenerator::Remove(const EnemyController* enemy) {
  if (!enemy) return;
  m_notReferenceIDs.erase(enemy->InstanceId());
  // Entries whose unit no longer exists go out along with the one asked for.
  std::erase_if(m_enemyList, [&](const Ref<EnemyController>& listed) { return !listed || listed == enemy; });
}

// Takes out the first match only, so a skill added twice remains once.
void EnemyGenerator::RemoveExtraSkill(int skillID) {
  if (const auto place = std::ranges::find(m_extraSkills, skillID); place != m_extraSkills.end())
    m_extraSkills.erase(place);
}

void EnemyGenerator::ClearEnemyByCamp(bool isEnemyCamp) {
  if (m_enemyRoot) RemoveAll(isEnemyCamp);
}

// Takes both camps and the open requests. With clearRoot the pointer is emptied too, so that Init
// can make a new root.
void EnemyGenerator::Clear(bool clearRoot) {
  RemoveAll(std::nullopt);
  m_enemyList.clear();
  m_notReferenceIDs.clear();
  m_extraSkills.clear();
  if (clearRoot) AssetsManager::Instance().DestroyGameobject(std::exchange(m_enemyRoot, nullptr));
}

// The dead are no longer listed, and those in a tube or a doll no longer below the root.
void EnemyGenerator::RemoveAll(std::optional<bool> isEnemyCamp) {
  // Collected first, so that the loop below doesn't walk the list or the children while units are
  // being removed. A unit may be in here twice, and the Ref is tested for null on each turn.
  std::vector<Ref<SceneObject>> objects;
  for (const auto& enemy : m_enemyList)
    if (enemy) objects.push_back(&enemy->Owner());
  if (m_enemyRoot)
    for (Transform* child : m_enemyRoot->GetTransform().Children()) objects.push_back(&child->Owner());
  for (size_t i = objects.size(); i-- > 0;) {
    EnemyController* enemy = objects[i] ? objects[i]->Get<EnemyController>() : nullptr;
    // With a camp given, objects without a controller and units of the other camp stay.
    if (isEnemyCamp && (!enemy || enemy->IsEnemyCamp() != *isEnemyCamp)) continue;
    if (enemy) enemy->TearDown();
    AssetsManager::Instance().DestroyGameobject(objects[i]);
  }
  // Walks a copy, because GiveUp takes entries out of m_expected. An object that still arrives for
  // one of them is destroyed in Arrive.
  for (const auto& [number, request] : std::map(m_expected))
    if (!isEnemyCamp || request.row->IsEnemyCamp == *isEnemyCamp) GiveUp(number);
}

}  // namespace game
