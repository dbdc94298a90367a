/*
 * Fills the calendar with one card for each day, from the state that NewPlayerRewardsVM holds.
 * Init has the view model update itself first, because OpenCards copies its values into the cards'
 * parameters. Clear passes the progress on to the notifications when the view goes.
 */
#include "startup/menu/NewPlayerRewardsView.h"

#include "core/EventManager_.h"
#include "core/UIViewName.h"
#include "core/events/TutorialEvent.h"
#include "core/events/TutorialProfilerPoint.h"
#include "online/NotificationManager.h"
#include "startup/menu/NewPlayerRewardsItem.h"
#include "ui/UIManager.h"
#include "ui/screens/rewards/NewPlayerRewardsVM.h"

namespace game {

REGISTER_CLASS(NewPlayerRewardsView)

void NewPlayerRewardsView::InitOnce() {
  EventManager_::Instance().DispatchEvent(
      TutorialEvent::OnStep{.tutorialStepPoint = TutorialProfilerPoint::Trigger_DailyAttendance});
}

void NewPlayerRewardsView::Init() {
  newPlayerRewardsVM->updateInfo();
  OpenCards();
}

void NewPlayerRewardsView::OpenCards() {
  const int today = newPlayerRewardsVM->SignInDays.Value();
  for (int day = 1; day <= NewPlayerRewardsVM::totalDays; ++day) {
    // Days count from 1 and the list from 0. x is the item, y how many of it.
    const Int2 gift = newPlayerRewardsVM->NewPlayerRewardsList[static_cast<size_t>(day) - 1];
    const bool isHighlight = day == 3 || day == 7;
    // If today is 3 and its gift is taken, days 1 to 3 count as taken and only day 3 as today's.
    const NewPlayerRewardsItem::Params card{
        .day = day,
        .itemID = gift.x,
        .itemCount = gift.y,
        .isGet = day < today || (day == today && newPlayerRewardsVM->ToDayIsGet.Value()),
        .isToday = day == today,
        .specailBg = day == 3 || day == 4,
        .isHightLight = isHighlight,
    };
    RewardView.Open(isHighlight ? UIViewName::NewPlayerRewardsItemSp : UIViewName::NewPlayerRewardsItem,
                    RewardsRoot, card);
  }
}

void NewPlayerRewardsView::Clear() {
  // True from day 7 on.
  NotificationManager::Instance().UpdateSignInRewardNotification(newPlayerRewardsVM->SignInDays.Value() > 6);
}

}  // namespace game
