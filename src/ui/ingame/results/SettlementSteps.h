// What the results of a level and of the challenge both do.
#pragma once

#include "challenge/TarnwickLeaderboard.h"
#include "engine/interface/Image.h"
#include "engine/scene/Task.h"
#include "ui/ChildViews.h"
#include "ui/IUIView.h"
#include "ui/ingame/results/RankItem.h"

namespace game {

namespace SettlementSteps {

// Drops the cup of the player's rank onto its place from above, and after it the mark "new" that lies there.
Routine StampCup(Ref<Image> place, int cup, bool isNew, float seconds);
// Lists the best of a leaderboard, as far as they have a rank.
void OpenRankRows(ChildViews<>& rows, Transform* list, const std::vector<TarnwickLeaderboard::Entry>& board);
// The player's own row: in the list if it is there, or else below it.
void ShowOwnRank(const ChildViews<>& rows, ChildViews<>& ownRow, Transform& below, const RankItemParams& own);
// A conflict with the cloud's save is put to the player, as long as the view is open.
Task<> UploadArchive(OpenedView view);

}  // namespace SettlementSteps

}  // namespace game
