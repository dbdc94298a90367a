#pragma once

#include <vector>

#include "core/GameTypes.h"
#include "core/TMonoSingleton.h"
#include "engine/scene/Task.h"

namespace game {

// A section of the wheel. One without rewards stands for none.
struct TableItemConfig {
  int item_Index = 0;  // its slot, clockwise from the top
  int item_Key = 0;    // by which the server orders them
  int item_Rate = 0;   // its weight in the draw
  std::vector<TurnTableStruct> item_Reward;
};

// What the lucky wheel holds and costs, as the server tells it, and its draw.
class TurnTableManager : public TMonoSingleton<TurnTableManager> {
 public:
  static constexpr int kSlots = 8;
  static constexpr float kSlotAngle = 360.0f / kSlots, startAngle = -kSlotAngle / 2;

  void Init();
  void ClearManager();
  // True when the server has answered.
  Task<bool> LoadItemData();

  int GetItemCount() const { return static_cast<int>(tableItemDic.size()); }
  TableItemConfig GetItemData(int index) const;
  TableItemConfig GetItemDataByKey(int key) const;
  const std::vector<TableItemConfig>& GetItemDataDic() const { return tableItemDic; }
  TableItemConfig TakeoutOne() const;

  int Price() const { return price; }
  int TenDrawPrice() const;
  int Version() const { return version; }

 private:
  std::vector<TableItemConfig> tableItemDic;  // by slot
  int price = 0, version = 0;
  int m_logouts = 0;  // an answer for the player before is dropped
};

}  // namespace game
