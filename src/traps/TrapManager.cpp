// Making traps, where they stand, and the powers they get.
#include "traps/TrapManager.h"
#include "traps/TrapBase.h"

#include "config/CfgManager.h"
#include "config/EffectTables.h"
#include "core/EventIds.h"
#include "core/GameFunction.h"
#include "core/MathExt.h"
#include "core/assets/AssetsManager.h"
#include "enemies/EnemyController.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/picture/Material.h"
#include "engine/scene/Time.h"
#include "levelmap/MapPlaces.h"
#include "levelmap/Tile.h"
#include "levelmap/tiles/MoveTile.h"
#include "levelmap/tiles/MoveWallBase.h"
#include "traps/TrapInfoConfigManager.h"
#include "traps/TrapUtility.h"
#include "traps/building/SummonTower.h"
#include "traps/chemistry/ElementContainer.h"
#include "traps/chemistry/TrapAttackElement.h"
#include "traps/powers/AttackProcessors.h"
#include "traps/pushing/Fan.h"
#include "traps/shooting/RulingBlade.h"

namespace game {

REGISTER_CLASS(TrapManager)

namespace {

// The element goes with each hit: in the areas that the trap strikes, or, without any, from hand to hand.
template <ElementType type>
void AddAttackElement(TrapBase& trap) {
  const auto data = AttackElementOf(trap, type);
  if (!data) return;
  // A trap with a Damage of 0 is given no areas, so its element always goes by the processor
  // below.
  const auto areas = trap.Info->Damage == 0 ? std::vector<ElementContainer*>()
                                            : TrapUtility::AttackElementToTrigger(trap, type, true, true);
  for (ElementContainer* container : areas) {
    container->IsArea = container->IsConstant = container->Element().IsConstant = true;
    container->Element().BuffDataPack = data;
    container->SetActive(false);
    container->Owner().Add<TrapAttackElement>();
  }
  // AddProcessor does nothing before the trap is placed, so this has to run after that.
  if (areas.empty()) trap.AddProcessor<ElementAttackProcessor<type>>();
}

}  // namespace

void TrapMapUnit::SetTrap(TrapBase& trap, int side, bool isPlace) {
  const auto is = [&](TrapType kind) { return EnumExt::Contains(trap.Info->BaseInfo.Type, kind); };
  // Traps of this type take up no place on the map.
  if (is(TrapType::Consume)) return;
  // A type can hold several kinds, and the first match wins: one that is both OnWall and Replace
  // goes to its side of the wall. Replace alone takes the last entry of WallTrap.
  Ref<TrapBase>& place = is(TrapType::OnWall)      ? WallTrap[static_cast<size_t>(side)]
                         : is(TrapType::Replace)   ? WallTrap.back()
                         : is(TrapType::Container) ? ContainerTrap
                         : is(TrapType::Sky)       ? SkyTrap
                                                   : GroundTrap;
  // Freeing empties the place whoever holds it, so when one trap follows another, the old one must
  // free it before the new one takes it.
  place = isPlace ? &trap : nullptr;
}

std::string TrapManager::CheckTrapSource(int trapID) {
  const TrapInfo* row = CfgManager::GetTable<TrapInfoTable>().GetRecord(trapID);
  return row ? row->Source : "";
}

void TrapManager::Init() {
  // Init can run again for another map: nothing is subscribed twice, and no trap of the last one
  // is left.
  Clear();
  m_subscriptions.Add(EnemyEvent::EnemyDeath, {this, &TrapManager::OnEnemyDeath});
  m_subscriptions.Add(EnemyEvent::FriendCampEnemyDeath, {this, &TrapManager::OnFriendEnemyDeath});
  // Without tiles the map stays empty, and GetTrapMapUnit finds nothing on it.
  if (const TileGrid* tiles = GlobalInfos::Get(TerrainAttribute::Tiles))
    m_trapMap = Grid<TrapMapUnit>(tiles->Size());
  m_additionalPowerCollector.Init();
  m_additionalPowerCollector.ApplyAll();
  // From here on GetTrap gives new traps their additions, so the powers have to be applied by now.
  m_isInit = true;
}

void TrapManager::Clear() {
  // Goes first, so that a death during the clearing doesn't reach a manager that is half empty.
  m_subscriptions.Clear();
  Fan::ClearFans();
  // Root and list are taken out of their members before anything is destroyed. A trap that calls
  // SetTrap as it goes then can't change the list that is being walked. The maps are cleared only
  // later, so its cells can still be found.
  DestroyNow(std::exchange(m_trapRoot, nullptr));
  // Those on moving walls stand below their walls.
  for (const auto& trap : std::exchange(m_trapList, {}))
    if (trap) DestroyNow(&trap->Owner());
  for (auto& [key, pool] : m_poolList) pool.Clear();
  m_poolList.clear();
  m_deadlyStrikeGlobalCD.clear();
  m_trapMap = {};
  m_moveTileTrapMap.clear();
  m_trapCDTimer.clear();
  m_trapRemainBackupNum.clear();
  m_trapRealManualPlacedCount.clear();
  m_purchases.clear();
  m_achievementCounts.clear();
  m_bannedTraps.clear();
  m_additionalValue_float.clear();
  m_additionalValue_int.clear();
  m_additionalPowerCollector.Clear();
}

void TrapManager::OnFrame() {
  Fan::recutWind();
  // The kinds' cooling down stands still until the level has started.
  if (m_trapCDTimer.empty() || !GlobalInfos::Get(LevelLogicAttribute::IsStart)) return;
  for (auto& [kind, seconds] : m_trapCDTimer) seconds = std::max(seconds - Time::Delta(), 0.0f);
}

void TrapManager::OnDestroy() {
  for (const std::string& key : m_loadedAssets) AssetsManager::Instance().UnloadAssetFromCache(key);
}

// Making

std::shared_ptr<ObjectTemplate> TrapManager::LoadTemplate(const std::string& key) {
  auto source = key.empty() ? nullptr : AssetsManager::Instance().GetAsset<ObjectTemplate>(key);
  // Only keys that were really loaded are noted, for OnDestroy to unload.
  if (source)
    m_loadedAssets.insert(key);
  else
    Log::Error("There is no template '{0}'", key);
  return source;
}

SceneObject* TrapManager::GetTrap(int trapID) {
  const TrapInfo* row = CfgManager::GetTable<TrapInfoTable>().GetRecord(trapID);
  const auto source = row ? LoadTemplate(row->Res) : nullptr;
  // The template is checked before it is copied, so a failure leaves no object behind.
  if (!source || !source->Root().Get<TrapBase>()) return nullptr;
  // Asked for once for each ID and then shared by its traps. One that wasn't found is asked for
  // again next time.
  auto& config = m_upgradeConfigCache[trapID];
  if (!config) config = TrapInfoConfigManager::Instance().GetConfig(trapID, true);

  SceneObject& object = source->Copy(&GetTrapRoot());
  TrapBase& trap = *object.Get<TrapBase>();
  // Has to come before SetTrapAddition, which reads Info.
  trap.SetInfo(config);
  // Brings a new trap level with those that SetCDScale has reached already. Here the factor has no
  // end, so it lasts until CancelCDScale.
  for (const auto& [tag, rate] : m_trapGlobalCDScaleBuff) trap.SetCDScaleFactor(rate, tag, -1);
  if (m_isInit) SetTrapAddition(trap, GetBaseID(trapID));
  return &object;
}

Transform& TrapManager::GetTrapRoot() {
  if (!m_trapRoot) {
    // A root that the scene has already is used before a new one is made. Clear destroys the old
    // one at once, so it isn't found here again.
    m_trapRoot = FindObject("TrapRoot");
    if (!m_trapRoot) m_trapRoot = &SceneObject::Create("TrapRoot");
    if (const SceneObject* terrain = FindObject("Terrain"))
      m_trapRoot->GetTransform().SetParent(&terrain->GetTransform());
  }
  return m_trapRoot->GetTransform();
}

GameObjectPool* TrapManager::GetPool(const std::string& key) {
  if (const auto known = m_poolList.find(key); known != m_poolList.end()) return &known->second;
  const auto source = LoadTemplate(key);
  // A key without a template gets no pool, so the next call tries to load it again.
  return source ? &m_poolList.try_emplace(key, source, 10).first->second : nullptr;
}

void TrapManager::Recycle(const std::string& key, SceneObject& object) {
  // Objects may come back when the manager is gone or Clear has thrown the pools away; they are
  // destroyed then. Exists has to be asked before Instance is used.
  if (Exists() && Instance().m_poolList.contains(key))
    Instance().m_poolList.at(key).Push(&object);
  else
    Destroy(&object);
}

std::shared_ptr<Material> TrapManager::TrapSelectedMaterial() {
  return AssetsManager::Instance().GetAsset<Material>("TrapSelectedMaterial");
}

// The map

TrapMapUnit* TrapManager::GetTrapMapUnit(Int2 cell) {
  const Tile* tile = m_trapMap.Contains(cell) ? MapTile(cell) : nullptr;
  if (!tile) return nullptr;
  // A trap on a moving wall is booked under the wall's ID, not under a cell, so the entry stays
  // right wherever the wall goes. The first question for a wall makes an empty unit.
  return tile->moveTile ? &m_moveTileTrapMap[tile->moveTile->ID()] : &m_trapMap[cell];
}

void TrapManager::SetTrap(const std::vector<TrapSlot>& slots, TrapBase& trap, bool isPlace) {
  for (const TrapSlot& slot : slots) {
    // A slot with a wall counts for the wall alone, and its cell isn't looked at. Cells outside
    // the map are passed over.
    if (slot.movingWall)
      m_moveTileTrapMap[slot.movingWall].SetTrap(trap, slot.side, isPlace);
    else if (m_trapMap.Contains(slot.cell))
      m_trapMap[slot.cell].SetTrap(trap, slot.side, isPlace);
  }
  // The list holds a trap once, however often it is placed, and takes in those without any slot
  // too.
  if (!isPlace)
    std::erase(m_trapList, &trap);
  else if (std::find(m_trapList.begin(), m_trapList.end(), &trap) == m_trapList.end())
    m_trapList.emplace_back(&trap);
}

bool TrapManager::TryGetTrapMoveTile(const TrapBase& trap, Int2& pos) const {
  pos = {};
  const auto* walls = GlobalInfos::Get(TerrainAttribute::MoveTileList);
  for (const auto& [id, unit] : m_moveTileTrapMap) {
    // Only the places on the wall are searched, so a trap that the unit holds as ground, sky or
    // container trap isn't found.
    if (std::find(unit.WallTrap.begin(), unit.WallTrap.end(), &trap) == unit.WallTrap.end()) continue;
    // The entry can outlast its wall. pos is then still zero and must not be used.
    if (!walls || !walls->contains(id)) return false;
    pos = walls->at(id)->MoveWallComponent->OriginPos;
    return true;
  }
  return false;
}

// Deaths

void TrapManager::OnEnemyDeath(EnemyController* enemy, EnemyDeathStyle style) {
  SummonTower* nearest = nullptr;
  float shortest = 0;
  for (const auto& trap : m_trapList) {
    auto* tower = trap ? trap->As<SummonTower>() : nullptr;
    if (!tower) continue;
    const Vec3 way = tower->GetTransform().Position() - enemy->GetTransform().Position();
    // Height doesn't count, and squares are enough for comparing: 3 and 4 cells away compare as 9
    // and 16. Of two towers equally far away the later one in the list wins.
    const float distance = Vector3Ext::XZ(way).LengthSquared();
    if (nearest && distance > shortest) continue;
    nearest = tower;
    shortest = distance;
  }
  // One death goes to one tower at most.
  if (nearest) nearest->ProcessEnemyDeath(*enemy, style);
}

// A soldier whose trap is sold or upgraded goes in good health.
void TrapManager::OnFriendEnemyDeath(EnemyController* unit, EnemyDeathStyle) {
  // Only a unit that was really killed counts, and with its full health, not with what it had
  // left.
  if (unit->IsDead() || unit->CurrHP() <= 0) OnUnitDestroyedByAttack(unit->MaxHP());
}

void TrapManager::OnTrapDestroyedByAttack(TrapBase& trap) { OnUnitDestroyedByAttack(trap.Info->HP); }

void TrapManager::OnUnitDestroyedByAttack(float rawDamage) {
  // Walks a copy, since a blade's attack may place or remove traps and so change m_trapList. A
  // trap that goes meanwhile becomes none in the copy and is skipped.
  for (const auto& trap : std::vector(m_trapList))
    if (auto* blade = trap ? trap->As<RulingBlade>() : nullptr) blade->RulingAttackCommand(rawDamage);
}

// What holds for all, also for one that the player is dragging

void TrapManager::SetCDScale(float rate, const std::string& tag, float duration) {
  // Kept for traps that are made later. The entry doesn't run out with the duration; CancelCDScale
  // removes it.
  m_trapGlobalCDScaleBuff[tag] = rate;
  for (TrapBase* trap : FindComponents<TrapBase>()) trap->SetCDScaleFactor(rate, tag, duration);
}

void TrapManager::CancelCDScale(const std::string& tag) {
  m_trapGlobalCDScaleBuff.erase(tag);
  for (TrapBase* trap : FindComponents<TrapBase>()) trap->RemoveCDScaleFactor(tag);
}

// Powers

void TrapManager::SetTrapAddition(TrapBase& trap, int baseID) {
  using enum TrapAdditionalRelative;
  trap.SetCDScaleFactor(GetAdditionalTrapValue(TrapCdFactor, baseID, 1), "AdditionalCD", -1);
  // Starts from Info, so a second call doesn't multiply the result again. The factor is cut to a
  // whole number: 3 attacks with 2.5 make 6.
  trap.AttackTimes =
      trap.Info->AttackTimes * static_cast<int>(GetAdditionalTrapValue(MultipleStrike, baseID, 1));
  if (CheckAdditionalTrap(TrapNoHurt, baseID)) trap.UseNoHurtPower();
}

void TrapManager::AttachProcessor(TrapBase& trap, int baseID) {
  using enum TrapAdditionalRelative;
  // Processors need a placed trap, so they can't be added together with SetTrapAddition, which
  // GetTrap calls before that.
  if (CheckAdditionalTrap(WeightLose, baseID)) trap.AddProcessor<WeightLoseAttackProcessor>();
  if (CheckAdditionalTrap(Decelerate, baseID)) trap.AddProcessor<DecelerateAttackProcessor>();
  if (CheckAdditionalTrap(ExtraReward, baseID)) trap.AddProcessor<ExtraKillRewardAttackProcessor>();
  if (CheckAdditionalTrap(AttachIce, baseID)) trap.AddProcessor<IceAttackProcessor>();
  if (CheckAdditionalTrap(DeadlyStrike, baseID)) trap.AddProcessor<DeadlyStrikeProcessor>();
  if (CheckAdditionalTrap(Curse, baseID)) trap.AddProcessor<CurseAttackProcessor>();
  if (CheckAdditionalTrap(Hell, baseID)) trap.AddProcessor<HellAttackProcessor>();
}

void TrapManager::AttachElementAttack(TrapBase& trap, int) {
  // Each element is looked up on its own, so a trap can get several. The base ID isn't needed for
  // it.
  AddAttackElement<ElementType::Electricity>(trap);
  AddAttackElement<ElementType::Poison>(trap);
  AddAttackElement<ElementType::Fire>(trap);
}

void TrapManager::SetAdditionalTrap(TrapAdditionalRelative t, int trapID, float value, bool isValueMul) {
  m_additionalPowerCollector.AddWorkingTrap(t, trapID, value, isValueMul);
}

bool TrapManager::CheckAdditionalTrap(TrapAdditionalRelative t, int trapID) const {
  // What counts is that there is a value; a power with the value 0 works too.
  return m_additionalPowerCollector.CheckWorkingTrap(t, trapID).has_value();
}

float TrapManager::GetAdditionalTrapValue(TrapAdditionalRelative t, int trapID, float defaultValue) const {
  return m_additionalPowerCollector.CheckWorkingTrap(t, trapID).value_or(defaultValue);
}

void TrapManager::SetAdditionalCommonValue_float(const std::string& key, float value) {
  // The first value stays: emplace changes nothing for a key that is there already, until Clear
  // empties the map.
  m_additionalValue_float.emplace(key, value);
}

float TrapManager::GetAdditionalCommonValue_float(const std::string& key, float defaultValue) const {
  const auto found = m_additionalValue_float.find(key);
  return found == m_additionalValue_float.end() ? defaultValue : found->second;
}

void TrapManager::SetAdditionalCommonValue_int(const std::string& key, int value) {
  // Here too the first value for a key stays until Clear.
  m_additionalValue_int.emplace(key, value);
}

int TrapManager::GetAdditionalCommonValue_int(const std::string& key, int defaultValue) const {
  const auto found = m_additionalValue_int.find(key);
  return found == m_additionalValue_int.end() ? defaultValue : found->second;
}

// Kept under the base ID, so a strike by one trap holds back all levels of its kind.
void TrapManager::SetDeadlyStrikeCD(int trapID) { m_deadlyStrikeGlobalCD[GetBaseID(trapID)] = Time::Now(); }

bool TrapManager::IsInDeadlyStrikeCD(int trapID) const {
  // A kind that hasn't struck yet has no entry and is free. With a DeadlyStrikeCD of 30, a strike
  // at second 100 blocks until just before 130; without that value, 99 seconds count.
  const auto last = m_deadlyStrikeGlobalCD.find(GetBaseID(trapID));
  return last != m_deadlyStrikeGlobalCD.end() &&
         Time::Now() < last->second + GetAdditionalCommonValue_float("DeadlyStrikeCD", 99);
}

}  // namespace game
