/*
 * Carries out a free or paid change for the editors derived from it. Change gets terms and request
 * from the derived class, waits in IsAccepted, then takes the coins or marks the free change as
 * used, saves and closes. m_isServerRequest disables the buttons meanwhile. CheckNickname and
 * IsAccepted are static, so AccountInfoViewInDare can use them without being such an editor.
 */
#include "online/profile/ProfileEditor.h"

#include "config/ROIGlobalConfig.h"
#include "core/UIViewName.h"
#include "fx/tweens/RectTransformExtension.h"
#include "online/AccountManager.h"
#include "online/ServerError.h"
#include "online/TextRules.h"
#include "savedata/GameDataTool.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

namespace {
constexpr int kLongestNickname = 16;
// Added to the resting place on the way in and subtracted on the way out: with rest at y 0, the
// panel goes from 800 to 0, and later on to -800.
constexpr Vec2 kSlide{0, 800};
}  // namespace

bool ProfileEditor::CheckNickname(InputField& input) {
  // A length of 16 passes; 17 empties the field.
  if (TextRules::GetStrLength(input.GetText()) > kLongestNickname) {
    UIUtilities::ShowTip("ChangeName_Default");
    input.SetText("");
    return false;
  }
  if (input.GetText().empty()) UIUtilities::ShowTip("Nickname_Not_Valid");
  return !input.GetText().empty();
}

Task<bool> ProfileEditor::IsAccepted(Task<int> request) {
  // Read before the wait, since another account may be there afterwards, and Change would then
  // charge the wrong player.
  const int uid = AccountManager::Instance().m_uid;
  UIManager::OpenView(UIViewName::ArchiveSaveTipView);
  const int result = co_await request;
  UIManager::CloseView(UIViewName::ArchiveSaveTipView);
  if (result != ServerError::SUCCESS) UIUtilities::ShowTip(ServerError::ToErrorString(result));
  const bool isSameAccount = uid == AccountManager::Instance().m_uid && GameDataTool::HasData();
  co_return (result == ServerError::SUCCESS && isSameAccount);
}

void ProfileEditor::InitOnce() {
  // Read before the first slide; after SlideOut the panel is no longer at its resting place.
  m_restPosition = m_root->AnchoredPosition();
  m_price->SetText(ToText(ROIGlobalConfig::Get().ChangeNameCost));
  for (Button* button : {m_confirm.Get(), m_buy.Get(), m_close.Get()})
    BindInteractable(*button, m_isServerRequest, true);
  OnClick(m_confirm, [this] { Change(this, false); });
  OnClick(m_buy, [this] { Change(this, true); });
}

void ProfileEditor::Init() {
  const bool needsCoin = GetTerms().needsCoin();
  m_confirm->Owner().SetActive(!needsCoin);
  m_buy->Owner().SetActive(needsCoin);
  m_costNotice->SetActive(needsCoin);
  coinView.Open(UIViewName::CoinView, m_coinRoot);
}

// The coins are only taken when the server has said yes, and then also when the player has left meanwhile.
Task<> ProfileEditor::Change(Ref<ProfileEditor> self, bool isPaid) {
  if (self->IsClosed()) co_return;
  // Terms and cost are copies taken before the wait, so they still hold when the view is gone.
  const Terms terms = self->GetTerms();
  const int cost = ROIGlobalConfig::Get().ChangeNameCost;
  // A balance equal to the cost is enough.
  if (isPaid && GameDataTool::GetCoin() < cost) co_return UIUtilities::CoinNotEnoughTip("buy_coins");
  const std::optional<Task<int>> request = self->Request();
  if (!request) co_return self->OnRefused();
  // Set after the input has been checked, so a refused entry leaves the buttons usable.
  self->m_isServerRequest = true;
  const bool isAccepted = co_await IsAccepted(*request);
  if (self) self->m_isServerRequest = false;
  if (!isAccepted) {
    if (self && !self->IsClosed()) self->OnRefused();
    co_return;
  }
  // After a free change needsCoin answers true, and the next Init shows the buy button.
  if (isPaid)
    GameDataTool::CostCoin(cost, terms.costFor);
  else
    terms.setNeedsCoin(true);
  UIUtilities::SaveAndTip();
  UIUtilities::ShowTip(terms.successKey);
  if (self) self->CloseSelf();
}

Routine ProfileEditor::SlideIn() {
  m_root->SetAnchoredPosition(m_restPosition + kSlide);
  co_await DoAnchoredTranslate(m_root, m_restPosition, 0.15f, TweenMode::Parabola).SetIsUnscaleTime(true);
}

Routine ProfileEditor::SlideOut() {
  co_await DoAnchoredTranslate(m_root, m_restPosition - kSlide, 0.15f, TweenMode::Accelerated)
      .SetIsUnscaleTime(true);
}

}  // namespace game
