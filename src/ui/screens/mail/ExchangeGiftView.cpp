/*
 * Takes a typed gift code, checks its form, asks the server and hands the gift on to
 * UnansweredGifts. ExchangeGiftByCode needs no view, so codes left unanswered can be sent again
 * through it. It keeps a record in GameDataTool: AskForCode before the request, EndCode once the
 * answer settles the code. The same code may be under way twice, so that record decides which
 * answer gives the gift.
 */
#include "ui/screens/mail/ExchangeGiftView.h"

#include "online/AccountManager.h"
#include "online/ServerError.h"
#include "online/ServerManager.h"
#include "online/TextRules.h"
#include "online/messages/MailMessages.h"
#include "savedata/GameDataTool.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/screens/mail/UnansweredGifts.h"

namespace game {

REGISTER_CLASS(ExchangeGiftView)

void ExchangeGiftView::InitOnce() {
  OnClick(m_confirm, [this] { OnConfirmBtnClick(this); });
  BindSubmitTo(m_input, m_confirm);
  Validate(m_input, [](const std::string& text) { return ToUpper(text); });
}

void ExchangeGiftView::AfterAnimationInit() { m_input->Focus(); }

Task<> ExchangeGiftView::OnConfirmBtnClick(Ref<ExchangeGiftView> self) {
  const std::string code = self->m_input->GetText();
  std::string problem;
  if (!TextRules::IsGiftCode(code)) {
    problem = "ExchangeGiftPanel_CodeFormatError";
  } else {
    const int result = co_await ExchangeGiftByCode(code);
    if (result != ServerError::SUCCESS) problem = ServerError::ToErrorString(result);
  }
  // Success shows no tip here, as the gift itself is still to be presented.
  if (problem.empty()) co_return;
  UIUtilities::ShowTip(problem);
  // The view may have gone during the request, so the reference is tested before use.
  if (self && !self->IsClosed()) self->m_input->Focus();  // for another code
}

Task<int> ExchangeGiftView::ExchangeGiftByCode(std::string code) {
  const int uid = AccountManager::Instance().m_uid;
  // Read before the wait, to be compared with the state after it.
  const bool hadCome = GameDataTool::HasCodeCome(code);
  // Recorded before anything is sent, so that a lost answer leaves a code to ask for again. If
  // that fails, no request goes out.
  if (!GameDataTool::AskForCode(code)) co_return ServerError::PROGRESS_UNWRITTEN;
  const auto answer = co_await ServerManager::Instance()
                          .SendJsonAsync<ExchangeCodeRespond>(ExchangeCodeRequest{code})
                          .OrNone();
  // The account may have changed during the wait, and the gift must not go to another player.
  // EndCode isn't reached, so this answer doesn't settle the code.
  if (!answer.success || uid != AccountManager::Instance().m_uid || !GameDataTool::HasData())
    co_return ServerError::INTERNET_ERROR;
  const int verdict = answer.respond.code;
  const bool hasCome = GameDataTool::HasCodeCome(code),
             isUsed = verdict == ServerError::DORV_REDEEM_CODE_REDEEMED;
  // From not come to come during the wait means the gift has been given already. A code that had
  // come before the request passes on and gives what this answer grants.
  if (verdict == ServerError::SUCCESS && hasCome && !hadCome) co_return verdict;  // another answer was faster
  // A code that is used up comes with its gift, in case the first answer has been lost.
  const bool isMissed = isUsed && !hasCome && !answer.respond.data.item_list.empty();
  if (verdict != ServerError::SUCCESS && !isMissed) {
    // Any other answer is about the login: an earlier request may still have been carried out.
    if (isUsed || verdict == ServerError::DORV_REDEEM_CODE_INVALID ||
        verdict == ServerError::DORV_REDEEM_CODE_EXPIRED)
      GameDataTool::EndCode(code, false);
    // Apart from a used code, each refusal is reported as invalid, an expired one too.
    co_return isUsed ? verdict : int(ServerError::DORV_REDEEM_CODE_INVALID);
  }
  // Marked as come before the gift is given, so that a second answer still on its way finds
  // hasCome set.
  GameDataTool::EndCode(code, true);
  std::vector<Int2> gifts;
  for (const auto& item : answer.respond.data.item_list) gifts.push_back({item.item_id, item.item_count});
  UnansweredGifts::Give(gifts, PropComeFromType::Code);
  co_return ServerError::SUCCESS;
}

}  // namespace game
