#include "ui/screens/mail/UnansweredGifts.h"

#include <deque>

#include "core/TSingleton.h"
#include "core/UIViewName.h"
#include "online/AccountManager.h"
#include "savedata/GameDataTool.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/screens/mail/ExchangeGiftView.h"
#include "ui/screens/mail/MailItem.h"
#include "ui/screens/rewards/Rewards.h"

namespace game {

namespace {

// Has been given, and is still to be shown.
struct UnseenGift {
  int uid;
  Action show;
};
class UnseenGifts : public TSingleton<UnseenGifts> {
 public:
  std::deque<UnseenGift> gifts;

 private:
  friend class TSingleton<UnseenGifts>;
  UnseenGifts() = default;
};

// Levels and cut-scenes would go on below it.
bool IsOnGlobe() {
  return !SceneManager::Exists() || (SceneManager::Instance().SceneIndex() == SceneIndex::LevelSelecting &&
                                     !UIManager::FindOpen(UIViewName::Loading));
}

// Whether something is being presented that would hide a gift, or that a gift would interrupt.
bool IsPresenting() {
  constexpr std::string_view kShows[] = {UIViewName::GetItemView, UIViewName::OpenChestPanel,
                                         UIViewName::GamingNewTrapPanel, UIViewName::NewTrapBoxView,
                                         UIViewName::NewTrapView};
  for (int i = 0; i < UIManager::GetOpeningUIViewCount(); ++i) {
    const IUIView* view = UIManager::GetOpeningUI(i);
    if (view && !view->IsClosed() && std::ranges::count(kShows, view->ViewName())) return true;
  }
  return false;
}

// One after the other. What is left when the player leaves the globe waits for his return.
Task<> ShowUnseen() {
  int freeFrames = 0;  // of several new traps, the next one comes a frame after the last
  while (!UnseenGifts::Instance().gifts.empty() && IsOnGlobe()) {
    freeFrames = IsPresenting() ? 0 : freeFrames + 1;
    if (freeFrames > 1) {
      const UnseenGift gift = std::move(UnseenGifts::Instance().gifts.front());
      UnseenGifts::Instance().gifts.pop_front();
      if (gift.uid == AccountManager::Instance().m_uid) gift.show();
    }
    co_await NextFrame();
  }
}

}  // namespace

void UnansweredGifts::Give(const std::vector<Int2>& gifts, PropComeFromType source) {
  if (gifts.empty()) return;  // letters may be claimed too
  UnseenGifts::Instance().gifts.push_back(
      {AccountManager::Instance().m_uid, UIUtilities::GiveItems(gifts, source)});
  ShowUnseen();
}

Task<> UnansweredGifts::AskAgain() {
  const int uid = AccountManager::Instance().m_uid;
  const std::vector<std::string> codes = GameDataTool::GetAskedCodes();
  ShowUnseen();
  co_await EmailManager::Instance().ClaimAgain(&MailItem::Give);
  for (const std::string& code : codes) {
    if (uid != AccountManager::Instance().m_uid) co_return;
    co_await ExchangeGiftView::ExchangeGiftByCode(code);
  }
}

}  // namespace game
