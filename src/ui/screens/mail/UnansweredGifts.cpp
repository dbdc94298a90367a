#include "ui/screens/mail/UnansweredGifts.h"

#include "core/UIViewName.h"
#include "online/AccountManager.h"
#include "savedata/GameDataTool.h"
#include "ui/UIManager.h"
#include "ui/screens/mail/ExchangeGiftView.h"
#include "ui/screens/mail/MailItem.h"

namespace game {

Task<> UnansweredGifts::AskAgain() {
  const int uid = AccountManager::Instance().m_uid;
  const std::vector<std::string> codes = GameDataTool::GetAskedCodes();
  co_await EmailManager::Instance().ClaimAgain(&MailItem::Give);
  for (const std::string& code : codes) {
    while (UIManager::FindOpen(UIViewName::GetItemView)) co_await NextFrame();
    if (uid != AccountManager::Instance().m_uid) co_return;
    co_await ExchangeGiftView::ExchangeGiftByCode(code);
  }
}

}  // namespace game
