// Making traps, where they stand, and the powers they get.
#include "traps/TrapManager.h"
#include "traps/TrapBase.h"

#include "config/CfgManager.h"
#include "config/EffectTables.h"
#include "core/EventIds.h"
#include "core/EventManager.h"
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

// The element goes with each hit.
template <class Data>
void AddAttackElement(TrapBase& trap, ElementType type, const Data& data) {
  if (trap.Info->Damage == 0) return;
  for (ElementContainer* container : TrapUtility::AttackElementToTrigger(trap, type, true, true)) {
    container->IsArea = container->IsConstant = container->Element().IsConstant = true;
    container->Element().BuffDataPack = std::make_shared<Data>(data);
    container->SetActive(false);
    container->Owner().Add<TrapAttackElement>();
  }
}

}  // namespace

void TrapMapUnit::SetTrap(TrapBase& trap, TrapType type, bool isPlace, const MoveTile* moveTile) {
  using EnumExt::Contains;
  TrapBase* const value = isPlace ? &trap : nullptr;
  if (Contains(type, TrapType::OnWall)) {
    const Vec3 facing =
        GameFunction::NearestDir(trap.GetTransform().Forward(), moveTile ? moveTile->tile.Get() : nullptr);
    if (const int side = Tile::GetWallDiractionIndex(facing); side >= 0)
      WallTrap[static_cast<size_t>(side)] = value;
  } else if (Contains(type, TrapType::Replace)) {
    WallTrap.back() = value;
  } else if (Contains(type, TrapType::Container)) {
    ContainerTrap = value;
  } else if (Contains(type, TrapType::Sky)) {
    SkyTrap = value;
  } else if (Contains(type, TrapType::Humanoid) && GroundTrap && GroundTrap != &trap) {
    return;  // a soldier may set out from another trap's cell, which stays that one's
  } else if (!Contains(type, TrapType::Consume)) {
    GroundTrap = value;
  }
}

std::string TrapManager::CheckTrapSource(int trapID) {
  const TrapInfo* row = CfgManager::GetTable<TrapInfoTable>().GetRecord(trapID);
  return row ? row->Source : "";
}

void TrapManager::Init() {
  Clear();
  EventManager::Instance().AddEventListener(EnemyEvent::EnemyDeath, {this, &TrapManager::OnEnemyDeath});
  EventManager::Instance().AddEventListener(EnemyEvent::FriendCampEnemyDeath,
                                            {this, &TrapManager::OnFriendEnemyDeath});
  m_isListening = true;
  if (const TileGrid* tiles = GlobalInfos::Get<const TileGrid*>(TerrainAttribute::Tiles))
    m_trapMap = Grid<TrapMapUnit>(tiles->Size());
  m_additionalPowerCollector.Init();
  m_additionalPowerCollector.ApplyAll();
  m_isInit = true;
}

void TrapManager::StopListening() {
  if (!std::exchange(m_isListening, false)) return;
  EventManager::Instance().RemoveEventListener(EnemyEvent::EnemyDeath, {this, &TrapManager::OnEnemyDeath});
  EventManager::Instance().RemoveEventListener(EnemyEvent::FriendCampEnemyDeath,
                                               {this, &TrapManager::OnFriendEnemyDeath});
}

void TrapManager::Clear() {
  StopListening();
  Fan::ClearFans();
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
  m_achievementCounts.clear();
  m_bannedTraps.clear();
  m_additionalValue_float.clear();
  m_additionalValue_int.clear();
  m_additionalPowerCollector.Clear();
}

void TrapManager::OnFrame() {
  Fan::recutWind();
  if (m_trapCDTimer.empty() || !GlobalInfos::Get<bool>(LevelLogicAttribute::IsStart)) return;
  for (auto& [kind, seconds] : m_trapCDTimer) seconds = std::max(seconds - Time::Delta(), 0.0f);
}

void TrapManager::OnDestroy() {
  StopListening();
  for (const std::string& key : m_loadedAssets) AssetsManager::Instance().UnloadAssetFromCache(key);
}

// Making

std::shared_ptr<ObjectTemplate> TrapManager::LoadTemplate(const std::string& key) {
  auto source = key.empty() ? nullptr : AssetsManager::Instance().GetAsset<ObjectTemplate>(key);
  if (source) m_loadedAssets.insert(key);
  return source;
}

SceneObject* TrapManager::GetTrap(int trapID) {
  const TrapInfo* row = CfgManager::GetTable<TrapInfoTable>().GetRecord(trapID);
  const auto source = row ? LoadTemplate(row->Res) : nullptr;
  if (!source || !source->Root().Get<TrapBase>()) return nullptr;
  auto& config = m_upgradeConfigCache[trapID];
  if (!config) config = TrapInfoConfigManager::Instance().GetConfig(trapID, true);

  SceneObject& object = source->Copy(&GetTrapRoot());
  TrapBase& trap = *object.Get<TrapBase>();
  trap.SetInfo(config);
  for (const auto& [tag, rate] : m_trapGlobalCDScaleBuff) trap.SetCDScaleFactor(rate, tag, -1);
  if (m_isInit) SetTrapAddition(trap, GetBaseID(trapID));
  return &object;
}

Transform& TrapManager::GetTrapRoot() {
  if (!m_trapRoot) {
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
  return source ? &m_poolList.try_emplace(key, source, 10).first->second : nullptr;
}

void TrapManager::Recycle(const std::string& key, SceneObject& object) {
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
  return tile->moveTile ? &m_moveTileTrapMap[tile->moveTile->ID()] : &m_trapMap[cell];
}

void TrapManager::SetTrap(Int2 index, TrapBase& trap, TrapType type, bool isPlace) {
  if (TrapMapUnit* unit = GetTrapMapUnit(index)) unit->SetTrap(trap, type, isPlace, MapTile(index)->moveTile);
  if (!isPlace)
    std::erase(m_trapList, &trap);
  else if (std::find(m_trapList.begin(), m_trapList.end(), &trap) == m_trapList.end())
    m_trapList.emplace_back(&trap);
}

bool TrapManager::TryGetTrapMoveTile(const TrapBase& trap, Int2& pos) const {
  pos = {};
  const auto* walls = GlobalInfos::Get<const std::map<int, MoveTile*>*>(TerrainAttribute::MoveTileList);
  for (const auto& [id, unit] : m_moveTileTrapMap) {
    if (std::find(unit.WallTrap.begin(), unit.WallTrap.end(), &trap) == unit.WallTrap.end()) continue;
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
    const float distance = Vector3Ext::XZ(way).LengthSquared();
    if (nearest && distance > shortest) continue;
    nearest = tower;
    shortest = distance;
  }
  if (nearest) nearest->ProcessEnemyDeath(*enemy, style);
}

void TrapManager::OnFriendEnemyDeath(EnemyController* unit, EnemyDeathStyle) {
  OnUnitDestroyedByAttack(unit->MaxHP());
}

void TrapManager::OnTrapDestroyedByAttack(TrapBase& trap) { OnUnitDestroyedByAttack(trap.Info->HP); }

void TrapManager::OnUnitDestroyedByAttack(float rawDamage) {
  for (const auto& trap : std::vector(m_trapList))
    if (auto* blade = trap ? trap->As<RulingBlade>() : nullptr) blade->RulingAttackCommand(rawDamage);
}

// What holds for all, also for one that the player is dragging

void TrapManager::SetCDScale(float rate, const std::string& tag, float duration) {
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
  trap.AttackTimes =
      trap.Info->AttackTimes * static_cast<int>(GetAdditionalTrapValue(MultipleStrike, baseID, 1));
  if (CheckAdditionalTrap(TrapNoHurt, baseID)) trap.UseNoHurtPower();
}

void TrapManager::AttachProcessor(TrapBase& trap, int baseID) {
  using enum TrapAdditionalRelative;
  if (CheckAdditionalTrap(WeightLose, baseID)) trap.AddProcessor<WeightLoseAttackProcessor>();
  if (CheckAdditionalTrap(Decelerate, baseID)) trap.AddProcessor<DecelerateAttackProcessor>();
  if (CheckAdditionalTrap(ExtraReward, baseID)) trap.AddProcessor<ExtraKillRewardAttackProcessor>();
  if (CheckAdditionalTrap(AttachIce, baseID)) trap.AddProcessor<IceAttackProcessor>();
  if (CheckAdditionalTrap(DeadlyStrike, baseID)) trap.AddProcessor<DeadlyStrikeProcessor>();
  if (CheckAdditionalTrap(Curse, baseID)) trap.AddProcessor<CurseAttackProcessor>();
  if (CheckAdditionalTrap(Hell, baseID)) trap.AddProcessor<HellAttackProcessor>();
}

void TrapManager::AttachElementAttack(TrapBase& trap, int baseID) {
  using enum TrapAdditionalRelative;
  const ChemicalSystemConfig& chemistry = ChemicalSystemConfig::Get();
  if (const auto seconds = m_additionalPowerCollector.CheckWorkingTrap(AttachElectricity, baseID)) {
    ElectricBuffData shock = ElectricBuffData::Default();
    shock.Duration = *seconds;
    AddAttackElement(trap, ElementType::Electricity, shock);
  }
  if (const auto seconds = m_additionalPowerCollector.CheckWorkingTrap(AttachPoison, baseID)) {
    PoisonBuffData poison;
    poison.Duration = *seconds;
    poison.DecelerateRate = chemistry.PoisonDecelerationRate;
    poison.Damage = chemistry.PoisonDamage;
    poison.Trap = &trap;
    AddAttackElement(trap, ElementType::Poison, poison);
  }
  if (const auto seconds = m_additionalPowerCollector.CheckWorkingTrap(AttachFire, baseID)) {
    BurnBuffData burn;
    burn.Duration = *seconds;
    burn.Damage = chemistry.BurnDamage;
    burn.Trap = &trap;
    AddAttackElement(trap, ElementType::Fire, burn);
  }
}

void TrapManager::SetAdditionalTrap(TrapAdditionalRelative t, int trapID, float value, bool isValueMul) {
  m_additionalPowerCollector.AddWorkingTrap(t, trapID, value, isValueMul);
}

bool TrapManager::CheckAdditionalTrap(TrapAdditionalRelative t, int trapID) const {
  return m_additionalPowerCollector.CheckWorkingTrap(t, trapID).has_value();
}

float TrapManager::GetAdditionalTrapValue(TrapAdditionalRelative t, int trapID, float defaultValue) const {
  return m_additionalPowerCollector.CheckWorkingTrap(t, trapID).value_or(defaultValue);
}

void TrapManager::SetAdditionalCommonValue_float(const std::string& key, float value) {
  m_additionalValue_float.emplace(key, value);
}

float TrapManager::GetAdditionalCommonValue_float(const std::string& key, float defaultValue) const {
  const auto found = m_additionalValue_float.find(key);
  return found == m_additionalValue_float.end() ? defaultValue : found->second;
}

void TrapManager::SetAdditionalCommonValue_int(const std::string& key, int value) {
  m_additionalValue_int.emplace(key, value);
}

int TrapManager::GetAdditionalCommonValue_int(const std::string& key, int defaultValue) const {
  const auto found = m_additionalValue_int.find(key);
  return found == m_additionalValue_int.end() ? defaultValue : found->second;
}

void TrapManager::SetDeadlyStrikeCD(int trapID) { m_deadlyStrikeGlobalCD[GetBaseID(trapID)] = Time::Now(); }

bool TrapManager::IsInDeadlyStrikeCD(int trapID) const {
  const auto last = m_deadlyStrikeGlobalCD.find(GetBaseID(trapID));
  return last != m_deadlyStrikeGlobalCD.end() &&
         Time::Now() < last->second + GetAdditionalCommonValue_float("DeadlyStrikeCD", 99);
}

}  // namespace game
