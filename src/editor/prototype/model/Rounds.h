// The waves of a level as the prototype edits them. Indices that are out of range change nothing.
#pragma once

#include <memory>
#include <queue>
#include <string>
#include <vector>

#include "core/MathExt.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Reflection.h"

namespace game::prototype {

class RoundData;

// "(3, 4)"
std::string CellText(Int2 cell);

// So many of one kind in a row.
struct EnemyCount {
  int id = 0;
  int count = 1;
  bool operator==(const EnemyCount&) const = default;
  FIELDS(EnemyCount, id, count)
};

struct BuffValue {
  std::string name;
  float value = 0;
  bool operator==(const BuffValue&) const = default;
  FIELDS(BuffValue, name, value)
};

using BuffSet = OrderedMap<std::string, float>;
std::vector<BuffValue> PairsOf(const BuffSet& set);

class Rounds {
 public:
  // What leaves one start tile in one round.
  class EnemyGenInfo {
   public:
    std::vector<EnemyCount> EnemyGenQueue;
    Int2 Target = Vector2IntExt::Null;
    float GenSpeed = 1;  // seconds between two

    void AddEnemy(int enemyID) { EnemyGenQueue.push_back({enemyID, 1}); }
    void ModifyEnemyCount(int index, int count);
    void RemoveAt(int index);
    void ClearEnemy() { EnemyGenQueue.clear(); }
    void Reorder(int oldIndex, int newIndex);
    // One id for each enemy.
    std::queue<int> GetEnemyQueueTemp() const;
    std::string ToString() const;
  };

  class RoundInfo {
   public:
    // What AddBuff and ChangeBuff answer. Refused: the set has that buff already, or lacks it.
    static constexpr int kNoSuchSet = -1, kDone = 0, kRefused = 1;

    float Interval = 0;                               // seconds before it starts
    std::vector<std::shared_ptr<BuffSet>> buffsList;  // one of them is drawn
    OrderedMap<Int2, std::shared_ptr<EnemyGenInfo>> enemyGenInfoList;

    int GetBuffsListCount() const { return static_cast<int>(buffsList.size()); }
    std::shared_ptr<BuffSet> GetBuffs(int index) const;
    std::shared_ptr<BuffSet> GetRandomBuffs() const;
    void IncreaseBuffs() { buffsList.push_back(std::make_shared<BuffSet>()); }
    void RemoveBuffs(int index);
    int AddBuff(int index, const std::string& buffName, float buffValue);
    int ChangeBuff(int index, const std::string& buffName, float buffValue);
    void RemoveBuff(int index, const std::string& buffName);

    bool HasGeneratorInfo(Int2 startPointIndex) const { return enemyGenInfoList.Contains(startPointIndex); }
    void AddGeneratortInfo(Int2 startPointIndex);
    void RemoveGeneratorInfo(Int2 startPointIndex) { enemyGenInfoList.Remove(startPointIndex); }
    std::shared_ptr<EnemyGenInfo> GetGeneratorInfo(Int2 startPointIndex) const;
    // Those who walked there have no goal any more.
    void ClearTarget(Int2 targetIndex);
    std::string ToString() const;
  };

  std::vector<RoundInfo> RoundInfos;

  // Appends the record's rounds. Throws when its lists don't line up.
  void Init(const RoundData& roundData);
  std::string ToString() const;
};

}  // namespace game::prototype
