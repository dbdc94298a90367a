#include "ui/screens/mail/ExchangeGiftView.h"

#include <set>

#include "engine/scene/World.h"
#include "online/AccountManager.h"
#include "online/ServerError.h"
#include "online/ServerManager.h"
#include "online/TextRules.h"
#include "online/messages/MailMessages.h"
#include "savedata/GameDataTool.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/screens/rewards/Rewards.h"

namespace game {

REGISTER_CLASS(ExchangeGiftView)

namespace {
std::set<std::pair<int, std::string>> g_given;  // the codes whose gifts have arrived, by account
AT_START(World::OnReset([] { g_given.clear(); }));
}  // namespace

void ExchangeGiftView::InitOnce() {
  OnClick(m_confirm, [this] { OnConfirmBtnClick(m_input->GetText()); });
  Validate(m_input, [](const std::string& text) { return ToUpper(text); });
}

Task<> ExchangeGiftView::OnConfirmBtnClick(std::string code) {
  if (!TextRules::IsGiftCode(code)) co_return UIUtilities::ShowTip("ExchangeGiftPanel_CodeFormatError");
  const int result = co_await ExchangeGiftByCode(code);
  if (result != ServerError::SUCCESS) UIUtilities::ShowTip(ServerError::ToErrorString(result));
}

Task<int> ExchangeGiftView::ExchangeGiftByCode(std::string code) {
  const int uid = AccountManager::Instance().m_uid;
  const auto answer = co_await ServerManager::Instance()
                          .SendJsonAsync<ExchangeCodeRespond>(ExchangeCodeRequest{code})
                          .OrNone();
  if (!answer.success || uid != AccountManager::Instance().m_uid || !GameDataTool::HasData())
    co_return ServerError::INTERNET_ERROR;
  // A code that was used up just now comes with its gift, in case the first answer has been lost.
  const bool isUsed = answer.respond.code == ServerError::DORV_REDEEM_CODE_REDEEMED,
             isMissed = isUsed && !answer.respond.data.item_list.empty() && !g_given.contains({uid, code});
  if (isUsed && !isMissed) co_return answer.respond.code;
  if (!isUsed && answer.respond.code != ServerError::SUCCESS) co_return ServerError::DORV_REDEEM_CODE_INVALID;
  g_given.insert({uid, code});
  std::vector<Int2> gifts;
  for (const auto& item : answer.respond.data.item_list) gifts.push_back({item.item_id, item.item_count});
  UIUtilities::GetItemAndShow(gifts, PropComeFromType::Code);
  co_return ServerError::SUCCESS;
}

}  // namespace game
