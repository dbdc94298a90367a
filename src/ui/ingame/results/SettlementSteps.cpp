#include "ui/ingame/results/SettlementSteps.h"

#include "challenge/LeaderboardEntryData.h"
#include "core/UIViewName.h"
#include "online/cloud/FileSaveView.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/GameDataTool.h"
#include "ui/UIManager.h"
#include "ui/ViewMotions.h"
#include "ui/ingame/results/RankItem.h"

namespace game {

Tween SettlementSteps::Stamp(WidgetGroup& mark, float seconds) {
  mark.SetAlpha(1);
  mark.GetTransform().SetLocalScale(Vec3::One() * 8);
  return ViewMotions::ScaleTo(mark.GetTransform(), 1, seconds).SetCustomCurve("ResilienceLite");
}

void SettlementSteps::OpenRankRows(ChildViews<>& rows, Transform* list,
                                   const std::vector<TarnwickLeaderboard::Entry>& board) {
  for (const TarnwickLeaderboard::Entry& entry : board) {
    if (entry.rank < 1) break;
    rows.Open(UIViewName::RankItem, list,
              RankItem::Params{.entry = std::make_shared<LevelEntryData>(entry, 0)});
  }
}

Task<> SettlementSteps::UploadArchive(OpenedView view) {
  const bool isInConflict = co_await DataArchiveManager::Instance().CheckArchiveConflict();
  if (!isInConflict) {
    co_await GameDataTool::Upload();
  } else if (view.IsOpen()) {
    const auto solve = [](int choice) { DataArchiveManager::Instance().SolveConflict(choice); };
    UIManager::OpenView<FileSaveView>({.OnSolveConflict = solve});
  }
}

}  // namespace game
