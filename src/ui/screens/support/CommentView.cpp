/*
 * Asks for a rating and pays coins for going along. Init opens the question; declining closes the
 * view without coins, while agreeing starts Review, which runs the store's flow against a
 * deadline. Reward follows success directly, and a failure or timeout once the error message is
 * closed.
 */
#include "ui/screens/support/CommentView.h"

#include "config/GlobalSetting.h"
#include "config/ROIGlobalConfig.h"
#include "core/EventManager_.h"
#include "core/UIViewName.h"
#include "core/events/TutorialEvent.h"
#include "core/events/TutorialProfilerPoint.h"
#include "engine/scene/Time.h"
#include "online/ReviewService.h"
#include "savedata/GameDataTool.h"
#include "ui/UIManager.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/dialogs/TipsMessageView.h"
#include "ui/screens/rewards/GetItemView.h"
#include "ui/screens/support/CommentBox.h"

namespace game {

REGISTER_CLASS(CommentView)

namespace {
// The store is taken by value, so the coroutine itself keeps it alive across its waits.
Task<bool> RunReviewFlow(std::shared_ptr<ReviewService> store, float deadline) {
  int error = co_await store->RequestReviewFlow();
  // If the answer comes after the deadline, the caller has already given up, and the store's page
  // must not open over what the player does next.
  if (error != ReviewService::kNoError || Time::UnscaledNow() >= deadline) co_return false;
  error = co_await store->LaunchReviewFlow();
  co_return error == ReviewService::kNoError;
}
}  // namespace

void CommentView::Init() {
  UIManager::OpenView<CommentBox>({.TitleKey = "Rate_Request",
                                   .ConfirmButtonKey = "Goto",
                                   .OnConfirm = [this] { StartRoutine(Review()); },
                                   .OnCancel = {this, &CommentView::Decline}});
}

void CommentView::Decline() {
  CloseSelf();
  EventManager_::Instance().DispatchEvent(TutorialEvent::OnStep{TutorialProfilerPoint::Cancel_ScoreComment});
}

Routine CommentView::Review() {
  UIManager::OpenView(UIViewName::ArchiveSaveTipView);
  // Unscaled time keeps the limit working while the game is paused.
  const float deadline = Time::UnscaledNow() + m_JumpTime;
  const Task<bool> flow = RunReviewFlow(ReviewService::Get(), deadline);
  while (!flow.IsDone() && Time::UnscaledNow() < deadline) co_await NextFrame();
  // Closed on both ways out, before the next view opens.
  UIManager::CloseView(UIViewName::ArchiveSaveTipView);
  // IsDone comes first, because a flow that ran into the deadline has no result to read.
  if (flow.IsDone() && !flow.HasFailed() && flow.Result())
    Reward();
  else
    UIManager::OpenView<TipsMessageView>({.ContentKey = "INTERNET_ERROR"},
                                         {.closed = {this, &CommentView::Reward}});
}

void CommentView::Reward() {
  // Without save data there is nothing to credit, and the view merely closes.
  if (GameDataTool::HasData()) {
    const int coins = GlobalSetting::Get().AppraiseCoinReward;
    // The mark and the coins are both set before the save, so neither is stored without the other.
    GameDataTool::SetGetIsComment(true);
    GameDataTool::AddCoin(coins, PropComeFromType::Score);
    UIUtilities::SaveAndTip();
    // The popup is queued and doesn't need this view, which closes right below.
    UIManager::EnqueueDataPopupWindow(UIManager::kGlobeQueue, UIViewName::GetItemView,
                                      GetItemView::Params{{{ROIGlobalConfig::Get().CoinItemID, coins}}},
                                      true);
  }
  CloseSelf();
}

}  // namespace game
