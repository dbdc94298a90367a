/*
 * Keeps the rounds, changes them as events ask, and lets clicks on the map choose a start tile or
 * a goal. Most requests work on CurrentRound(), so currRound, which counts from 1, has to stay
 * within RoundInfos. Refresh_ gets the click and its cell from the cursor tool and checks the tile
 * with the map tool. A click normally sets currStartPointIndex; after
 * EnemyTool_SelectingTargetPoint it goes to SelectTarget instead.
 */
#include "editor/prototype/tools/EnemyTool.h"

#include "editor/prototype/views/WarningTips.h"

namespace game::prototype {

namespace {

// No answer, as while there is no map, counts as no such tile.
bool CellHolds(Int2 cell, TileType_ type) {
  return ATool::DispatchEvent(ToolEvent::MapTool_CheckGridContainType, cell, type).value_or(false);
}

}  // namespace

void EnemyTool::InitOnce_() {
  // There has to be a round from the start, because currRound is 1 and CurrentRound() looks it up
  // with at().
  rounds.RoundInfos.emplace_back();
  ServeRounds();
  ServeStartPoints();
  ServeBuffs();
  // Registered without Serve, so it also runs while the tool is inactive.
  RegisterEvent(ToolEvent::SaveData, [this] { Log::Info("{0}", GetRoundData().ToString()); });
}

RoundData EnemyTool::GetRoundData() const {
  RoundData roundData;
  roundData.UpdateData(rounds);
  return roundData;
}

// Rounds

void EnemyTool::ServeRounds() {
  using namespace ToolEvent;
  Serve(EnemyTool_GetTotalRounds, {this, &EnemyTool::RoundCount});
  Serve(EnemyTool_InsertRound, {this, &EnemyTool::InsertRound});
  Serve(EnemyTool_RemoveRound, {this, &EnemyTool::RemoveRound});
  // Takes the number as it comes: the caller has to keep it from 1 to RoundCount().
  Serve(EnemyTool_SetCurrRound, [this](int round) { currRound = round; });
  Serve(EnemyTool_GetCurrRound, [this] { return currRound; });
  Serve(EnemyTool_SetCurrRoundInterval, [this](float seconds) { CurrentRound().Interval = seconds; });
  Serve(EnemyTool_GetCurrRoundInterval, [this] { return CurrentRound().Interval; });
}

// The new round becomes the current one either way. In round 2 of 3, inserting before puts it at
// index 1 and currRound stays 2; inserting after raises currRound to 3 first and puts it at index
// 2.
void EnemyTool::InsertRound(bool isBefore) {
  if (!isBefore) ++currRound;
  rounds.RoundInfos.emplace(rounds.RoundInfos.begin() + currRound - 1);
  ShowTip(Format("已插入第{0}轮数据", currRound));
}

void EnemyTool::RemoveRound() {
  if (RoundCount() < 2) return ShowTip("至少要有一轮数据");
  rounds.RoundInfos.erase(rounds.RoundInfos.begin() + currRound - 1);
  ShowTip(Format("第{0}轮数据已删除", currRound));
  // Removing the last of 3 rounds moves currRound from 3 to 2. Removing the first leaves it at 1,
  // which now means the former second round.
  currRound = std::min(currRound, RoundCount());
}

void EnemyTool::ServeBuffs() {
  using namespace ToolEvent;
  Serve(EnemyTool_GetBuffs, [this](int set) { return CurrentRound().GetBuffs(set); });
  Serve(EnemyTool_GetBuffsListCount, [this] { return CurrentRound().GetBuffsListCount(); });
  Serve(EnemyTool_IncreaseBuffs, [this] { CurrentRound().IncreaseBuffs(); });
  Serve(EnemyTool_RemoveBuffs, [this](int set) { CurrentRound().RemoveBuffs(set); });
  Serve(EnemyTool_AddBuff,
        [this](int set, std::string name, float value) { return CurrentRound().AddBuff(set, name, value); });
  Serve(EnemyTool_ChangeBuff, [this](int set, std::string name, float value) {
    return CurrentRound().ChangeBuff(set, name, value);
  });
  Serve(EnemyTool_RemoveBuff, [this](int set, std::string name) { CurrentRound().RemoveBuff(set, name); });
}

// Start tiles and their goals

template <class... Args>
void EnemyTool::ServeQueue(EventId<void(Int2, Args...)> event,
                           void (Rounds::EnemyGenInfo::*change)(Args...)) {
  // The start tile picks the queue, and the other arguments go to the member function. Without a
  // queue there the event does nothing.
  Serve(event, [this, change](Int2 start, Args... args) {
    if (const auto info = CurrentRound().GetGeneratorInfo(start)) (*info.*change)(args...);
  });
}

void EnemyTool::ServeStartPoints() {
  using namespace ToolEvent;
  Serve(EnemyTool_GetCurrentStartPointIndex, [this] { return currStartPointIndex; });
  Serve(EnemyTool_HasEnemyGenInfo, [this](Int2 start) { return CurrentRound().HasGeneratorInfo(start); });
  Serve(EnemyTool_AddEnemyGenInfo, [this](Int2 start) { CurrentRound().AddGeneratortInfo(start); });
  Serve(EnemyTool_RemoveEnemyGenInfo, [this](Int2 start) { CurrentRound().RemoveGeneratorInfo(start); });
  Serve(EnemyTool_GetEnemyGenInfo, [this](Int2 start) { return CurrentRound().GetGeneratorInfo(start); });
  Serve(EnemyTool_SelectingTargetPoint, [this] {
    ShowTip("正在选择终点");
    selectingTargetPoint = true;
  });
  ServeQueue(EnemyTool_RemoveEnemy, &Rounds::EnemyGenInfo::RemoveAt);
  ServeQueue(EnemyTool_ModifyEnemyCount, &Rounds::EnemyGenInfo::ModifyEnemyCount);
  ServeQueue(EnemyTool_AddEnemy, &Rounds::EnemyGenInfo::AddEnemy);
  ServeQueue(EnemyTool_ClearEnemy, &Rounds::EnemyGenInfo::ClearEnemy);
  ServeQueue(EnemyTool_ReorderEnemy, &Rounds::EnemyGenInfo::Reorder);

  // Tiles are erased while this tool is inactive.
  RegisterEvent(EnemyTool_ClearTargetPoint, [this](Int2 goal) { CurrentRound().ClearTarget(goal); });
  // All rounds share one map, so the erased start tile has to leave each of them.
  RegisterEvent(EnemyTool_RemoveStartPoint, [this](Int2 start) {
    for (Rounds::RoundInfo& round : rounds.RoundInfos) round.RemoveGeneratorInfo(start);
  });
}

void EnemyTool::Refresh_() {
  using namespace ToolEvent;
  // The chosen tile may have been erased since the last frame.
  if (!CellHolds(currStartPointIndex, TileType_::StartPoint)) currStartPointIndex = Vector2IntExt::Null;
  // No answer from the cursor tool counts as being over the UI, so nothing is clicked.
  if (DispatchEvent(CursorTool_IsOverUI).value_or(true)) return;
  if (DispatchEvent(CursorTool_GetMouseState, 0) != MouseState::Click) return;
  const Int2 cell = DispatchEvent(CursorTool_GetCurrGridIndex).value_or(Vector2IntExt::Null);
  if (!Vector2IntExt::IsValid(cell)) return;
  // The flag is cleared whatever SelectTarget makes of the cell, so a click on a wrong tile ends
  // the choosing too. A click outside the map has returned above and leaves it on.
  if (std::exchange(selectingTargetPoint, false)) return SelectTarget(cell);
  currStartPointIndex = CellHolds(cell, TileType_::StartPoint) ? cell : Vector2IntExt::Null;
}

void EnemyTool::SelectTarget(Int2 cell) {
  if (!Vector2IntExt::IsValid(currStartPointIndex)) return Log::Info("起点错误");
  if (!CellHolds(cell, TileType_::GoalPoint)) return ShowTip(Format("{0}不是终点", CellText(cell)));
  ShowTip(Format("设置终点{0}", CellText(cell)));
  // The round may have been changed meanwhile.
  if (const auto info = CurrentRound().GetGeneratorInfo(currStartPointIndex)) info->Target = cell;
}

void EnemyTool::OnDisable() {
  // Otherwise the first click after the tool comes back would still be taken for a goal.
  if (std::exchange(selectingTargetPoint, false)) ShowTip("取消选择终点");
}

}  // namespace game::prototype
