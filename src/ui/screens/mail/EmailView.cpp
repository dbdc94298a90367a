#include "ui/screens/mail/EmailView.h"

#include "config/ROIGlobalConfig.h"
#include "core/EventManager_.h"
#include "core/UIViewName.h"
#include "core/events/UIEvent.h"
#include "engine/interface/RecyclingList.h"
#include "fx/tweens/RectTransformExtension.h"
#include "savedata/GameDataTool.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"
#include "ui/screens/mail/MailItem.h"
#include "ui/screens/mail/ReadEmailView.h"
#include "ui/screens/rewards/GetItemView.h"

namespace game {

REGISTER_CLASS(EmailView)

namespace {

using ItemCounts = OrderedMap<int, int>;

void Dress(Button& button, bool isEnabled, const char* sprite, Color label) {
  button.SetInteractable(isEnabled);
  button.GetComponent<Image>()->SetSprite(MailItem::SpriteOf(isEnabled ? sprite : "mail_btn_grey"));
  button.GetComponentInChildren<Text>()->SetColor(isEnabled ? label : ReadEmailView::kOffColor);
}

// As they are listed: nothing is drawn or exchanged. The coins are shown last.
void GrantAll(const ItemCounts& rewards, const ItemCounts& coins) {
  const Action showCoins = [coins] {
    if (!coins.empty()) UIManager::OpenView(UIViewName::GetItemView, GetItemView::Params{coins});
  };
  if (rewards.empty())
    showCoins();
  else
    UIManager::OpenView(UIViewName::GetItemView, GetItemView::Params{rewards, showCoins});
  for (const ItemCounts* items : {&rewards, &coins})
    for (const auto& [id, count] : *items)
      GameDataTool::ModifyROIItemCount(id, count, PropComeFromType::Mail, PropCostForType::Null);
  GameDataTool::Save(false);  // the server won't give them again
}

}  // namespace

void EmailView::InitOnce() {
  m_BgOriginPos = m_background->AnchoredPosition();
  OnClick(m_close, {this, &EmailView::CloseSelf});
  OnClick(m_claimAll, {this, &EmailView::OnConfirmBtnClick});
  OnClick(m_delete, {this, &EmailView::OnClearAllReadClick});
  const auto make = [this](UIRect& group) -> SceneObject& { return Copy(*m_mail, &group); };
  m_list->SetCells(make, [](size_t index, SceneObject& cell) {
    cell.SetActive(true);
    cell.Get<MailItem>()->Refresh(static_cast<int>(index));
  });
}

void EmailView::Init() {
  DimmingView::Init();
  EventManager_::Instance().AddEventListener<UIEvent::RefreshReadAllBtn>({this, &EmailView::RefreshEmail});
  RefreshEmail();
  m_background->SetAnchoredPosition(m_BgOriginPos + Vec2{0, 1000});
  DoAnchoredTranslate(m_background, m_BgOriginPos, 0.15f)
      .SetCustomCurve("SettingPanelShow")
      .SetIsUnscaleTime(true);
}

void EmailView::Clear() {
  DimmingView::Clear();
  EventManager_::Instance().RemoveEventListener<UIEvent::RefreshReadAllBtn>({this, &EmailView::RefreshEmail});
}

void EmailView::RefreshEmail() {
  const EmailManager& mails = EmailManager::Instance();
  m_list->SetCount(mails.EmailCache().size(), true);
  m_list->Refresh();
  m_emptyNotice->SetActive(mails.EmailCache().empty());
  ShowButtons(mails.HasNoReadMail() || mails.HasNoAttachedMail(), mails.CanDeleteMail());
}

void EmailView::ShowButtons(bool canClaim, bool canDelete) {
  Dress(m_claimAll, canClaim, "mail_btn_lingqu", ReadEmailView::kClaimColor);
  Dress(m_delete, canDelete, "mail_btn_bulei", {1, 1, 1, 1});
}

void EmailView::OnConfirmBtnClick() {
  std::vector<int> ids;
  for (const auto& mail : EmailManager::Instance().EmailCache())
    ids.push_back(mail.status == EmailManager::Claimed ? 0 : mail.id);
  const auto grant = [](const std::vector<EmailManager::Mail>& claimed) {
    ItemCounts rewards, coins;
    for (const auto& mail : claimed)
      for (const auto& item : mail.item_list)
        (item.id == ROIGlobalConfig::Get().CoinItemID ? coins : rewards)[item.id] += item.count;
    GrantAll(rewards, coins);
  };
  WaitFor(this, EmailManager::Instance().PatchAttachEmail(ids, grant));
}

void EmailView::OnClearAllReadClick() { WaitFor(this, EmailManager::Instance().DeleteAllRead(nullptr)); }

Task<> EmailView::WaitFor(OpenedView opened, Task<> request) {
  opened.As<EmailView>()->ShowButtons(false, false);
  co_await request;
  if (opened.IsOpen()) opened.As<EmailView>()->RefreshEmail();
}

}  // namespace game
