/*
 * Holds the steps shared by result screens: stamping a cup, listing a leaderboard, placing the
 * player's own row and uploading the save. The functions keep no state and work on the widgets and
 * child views passed in. OpenRankRows has to run before ShowOwnRank, which searches the opened
 * rows for the player's.
 */
#include "ui/ingame/results/SettlementSteps.h"

#include "challenge/LeaderboardEntryData.h"
#include "core/UIViewName.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/picture/ParticleSystem.h"
#include "fx/effects/EffectManager.h"
#include "fx/sound/AudioManager.h"
#include "online/cloud/FileSaveView.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/GameDataTool.h"
#include "ui/Medals.h"
#include "ui/UIManager.h"
#include "ui/ViewMotions.h"
#include "ui/ingame/coins/CoinFlight.h"
#include "ui/ingame/results/RankItem.h"

namespace game {

namespace {
// The mark appears at eight times its size and shrinks to normal. The tween is returned so that a
// caller can await it or let it run, and the mark must carry a WidgetGroup.
Tween Stamp(Transform& mark, float seconds) {
  mark.GetComponent<WidgetGroup>()->SetAlpha(1);
  mark.SetLocalScale(Vec3::One() * 8);
  return ViewMotions::ScaleTo(mark, 1, seconds).SetCustomCurve("ResilienceLite");
}
}  // namespace

Routine SettlementSteps::StampCup(Ref<Image> place, int cup, bool isNew, float seconds) {
  place->SetSprite(CupSprite(cup));
  AudioManager::Instance().PlayAudio(AudioType::盖章);
  co_await Stamp(place->GetTransform(), seconds);
  place->Owner().GetInChildren<ParticleSystem>()->Play();
  EffectManager::Instance().Play(CoinFlight::kGlitter, {.pos = place->GetTransform().Position()});
  // Starts once the cup has landed and isn't awaited, so the routine ends while this mark is still
  // falling.
  if (isNew) Stamp(*place->GetTransform().Find("new"), seconds);
}

void SettlementSteps::OpenRankRows(ChildViews<>& rows, Transform* list,
                                   const std::vector<TarnwickLeaderboard::Entry>& board) {
  for (const TarnwickLeaderboard::Entry& entry : board) {
    // Stops at the first entry without a rank instead of skipping it: ranks 1, 2, 0, 3 give two
    // rows. Ranked entries must therefore come first.
    if (entry.rank < 1) break;
    rows.Open(UIViewName::RankItem, list,
              RankItem::Params{.entry = std::make_shared<LevelEntryData>(entry, 0),
                               .isSelf = entry.uid == PlayerInfo::PlayerID()});
  }
}

void SettlementSteps::ShowOwnRank(const ChildViews<>& rows, ChildViews<>& ownRow, Transform& below,
                                  const RankItemParams& own) {
  RankItem* listed = nullptr;
  for (IUIView* row : rows.All())
    if (row->As<RankItem>()->UIParameters().isSelf) listed = row->As<RankItem>();
  // OpenRankRows doesn't know of a rise in rank, so the listed row is told here.
  if (listed) listed->MarkRise(own.IsRankUp);
  // Closed first, so repeated calls leave one own row at most. In help mode it is opened even if
  // the player is listed.
  ownRow.Close();
  if (!listed || own.isHelpMode) ownRow.Open(UIViewName::RankItem, &below, own);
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
