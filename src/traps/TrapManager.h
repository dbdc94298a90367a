// Keeps the traps of the running level: makes them, knows where they stand, what they cost, how many may be
// placed and which powers they have, and sells them at the end.
#pragma once

#include <array>
#include <limits>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "core/BuffProperty.h"
#include "core/GameObjectPool.h"
#include "core/GameTypes.h"
#include "core/Subscriptions.h"
#include "core/TMonoSingleton.h"
#include "levelmap/Grid.h"
#include "traps/powers/AdditionalPowerCollector.h"

namespace game {

class EnemyController;
class TrapBase;
class TrapinfoConfigBase;
struct TrapSlot;

// What the prices of a trap that stands go by.
struct TrapPurchase {
  int countBefore = 0;                          // how many of its kind the player had placed before it
  int coins = std::numeric_limits<int>::max();  // for it and its upgrades; no limit for the map's own traps
};

// The traps of a cell or of a moving wall.
struct TrapMapUnit {
  // On its sides: ahead (+z), right, behind and left. The last one stands in the wall's place.
  std::array<Ref<TrapBase>, 5> WallTrap;
  Ref<TrapBase> ContainerTrap;
  Ref<TrapBase> GroundTrap;
  Ref<TrapBase> SkyTrap;

  // side: of the wall, for one that hangs on it.
  void SetTrap(TrapBase& trap, int side, bool isPlace);
};

class TrapManager : public TSceneSingleton<TrapManager> {
 public:
  // The kind: the hundreds of an id count upgrades within a level.
  static int GetBaseID(int trapID) { return trapID % 100; }
  // Where the player gets it from.
  static std::string CheckTrapSource(int trapID);
  // The share of its price that a sold trap pays back.
  static float TrapSell();

  // Once the level's map is there, and before it goes.
  void Init();
  void Clear();

  // --- Traps and where they stand ---

  // A new trap that isn't placed yet. None when it has no template.
  SceneObject* GetTrap(int trapID);
  Transform& GetTrapRoot();
  // Of bullets and the like, by their template's address; none when there is no such template. It lasts
  // until Clear: keep the address, not the pool.
  GameObjectPool* GetPool(const std::string& key);
  // Gives an object back to that pool, or destroys it when the pool is gone.
  static void Recycle(const std::string& key, SceneObject& object);
  std::shared_ptr<Material> TrapSelectedMaterial();

  // Of the wall that stands on the cell now, if one moves there. None outside the map.
  TrapMapUnit* GetTrapMapUnit(Int2 cell);
  void SetTrap(const std::vector<TrapSlot>& slots, TrapBase& trap, bool isPlace);
  // Whether the trap hangs on a moving wall, and where that wall began.
  bool TryGetTrapMoveTile(const TrapBase& trap, Int2& pos) const;
  // The placed ones, in order. Copy it before selling or destroying any.
  const std::vector<Ref<TrapBase>>& GetInGameTraps() const { return m_trapList; }

  // --- What traps tell ---

  void MarkTrapPlace(TrapBase& trap);
  void MarkTrapUpgrade(TrapBase& oldTrap, TrapBase& newTrap, int price);
  void MarkTrapDestroy(TrapBase& trap);
  void AttachProcessor(TrapBase& trap, int baseID);
  void AttachElementAttack(TrapBase& trap, int baseID);
  void OnTrapDestroyedByAttack(TrapBase& trap);
  void OnUnitDestroyedByAttack(float rawDamage);

  // --- Prices and limits ---

  // Of the next one; -1 when there is no such trap.
  int GetTrapPrice(int id);
  int GetTrapUpgradePrice(const TrapBase& trap);
  // Whether others of the kind have made the next one dearer, or this one's upgrade.
  bool IsPriceRaised(int id) const;
  bool IsUpgradePriceRaised(const TrapBase& trap);
  // Never more than its share of the coins that were put into the trap, whatever the factors are by then.
  int GetTrapSellPrice(const TrapBase& trap);
  // As it stands, without the rise by those before it. With the same limit.
  int GetFinalPrice(const TrapBase& trap);
  // For one that the player doesn't sell by hand: it goes with its wall, or with the stage.
  static int BulkPrice(const TrapBase& trap);
  TrapPurchase PurchaseOf(const TrapBase& trap) const;
  // For one that comes back with its level: it isn't bought anew.
  void RecallPurchase(const TrapBase& trap, TrapPurchase purchase);
  float GetPriceFactor(int trapID);
  void RemovePriceFactorOnce(int trapID);
  // -1: any number.
  int GetTrapLimitation(int trapID) const;
  int GetTrapRemainder(int trapID);
  // Seconds until the next one of the kind may be placed.
  float GetPlaceCDRemainderTime(int id) const;
  int GetCurrentManualPlacedTrapCount(int id) const;
  // In this round of the challenge.
  void SetBannedTraps(std::vector<int> trapIDs) { m_bannedTraps = std::move(trapIDs); }
  const std::vector<int>& GetBannedTraps() const { return m_bannedTraps; }

  // --- What holds for all traps, or all of a kind ---

  BuffProperty GlobalDamageBuff{BuffProperty::AddType::Add, true};
  BuffProperty GlobalPriceBuff{BuffProperty::AddType::Add, true};
  // How fast they cool down. Traps that are made later keep it until it is cancelled.
  void SetCDScale(float rate, const std::string& tag, float duration);
  void CancelCDScale(const std::string& tag);

  void SetAdditionalTrap(TrapAdditionalRelative t, int trapID, float value, bool isValueMul);
  bool CheckAdditionalTrap(TrapAdditionalRelative t, int trapID) const;
  float GetAdditionalTrapValue(TrapAdditionalRelative t, int trapID, float defaultValue) const;
  // Values that the powers of all kinds share. The first one set in a level holds.
  void SetAdditionalCommonValue_float(const std::string& key, float value);
  float GetAdditionalCommonValue_float(const std::string& key, float defaultValue) const;
  void SetAdditionalCommonValue_int(const std::string& key, int value);
  int GetAdditionalCommonValue_int(const std::string& key, int defaultValue) const;
  void SetDeadlyStrikeCD(int trapID);
  bool IsInDeadlyStrikeCD(int trapID) const;

  // --- The end ---

  // Between two stages, at once.
  void SellAllTrap();
  // After a won level, one by one; who hears OnSettleRecycleTrapReward pays the coins.
  void SellAllTrapOnSettle();
  // The seconds that this takes.
  float GetSettleTime() const;

  void OnFrame() override;
  void OnDestroy() override;

 private:
  std::shared_ptr<ObjectTemplate> LoadTemplate(const std::string& key);
  void SetTrapAddition(TrapBase& trap, int baseID);
  void OnEnemyDeath(EnemyController* enemy, EnemyDeathStyle style);
  void OnFriendEnemyDeath(EnemyController* unit, EnemyDeathStyle style);
  void ReduceTrapNum(int baseID);
  void IncreaseTrapNum(int baseID);
  void UpdateAchievement(int baseID, int delta);
  // From one id to its next, for a trap that so many of its kind were placed before.
  int UpgradePrice(int id, int nextID, int countBefore);
  int PriceOfUpgrades(int id);
  Routine RecycleTraps();

  bool m_isInit = false;
  Subscriptions m_subscriptions{this};
  Ref<SceneObject> m_trapRoot;
  Grid<TrapMapUnit> m_trapMap;
  std::map<int, TrapMapUnit> m_moveTileTrapMap;  // by the wall's id
  std::vector<Ref<TrapBase>> m_trapList;
  std::map<std::string, GameObjectPool> m_poolList;
  std::set<std::string> m_loadedAssets;
  std::map<int, std::shared_ptr<const TrapinfoConfigBase>> m_upgradeConfigCache;
  std::vector<int> m_bannedTraps;

  // By kind.
  std::map<int, int> m_trapRemainBackupNum;
  std::map<int, int> m_trapRealManualPlacedCount;
  std::map<int, int> m_achievementCounts;
  std::map<int, float> m_trapCDTimer;
  std::map<int, float> m_deadlyStrikeGlobalCD;
  // By the instance ids of the player's traps.
  std::map<int, TrapPurchase> m_purchases;

  std::map<std::string, float> m_trapGlobalCDScaleBuff;
  AdditionalPowerCollector m_additionalPowerCollector;
  std::map<std::string, float> m_additionalValue_float;
  std::map<std::string, int> m_additionalValue_int;
};

}  // namespace game
