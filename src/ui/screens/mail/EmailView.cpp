/*
 * Lists the mails that EmailManager holds and offers to claim or delete them together.
 * RefreshEmail is the one place that brings list, empty notice and buttons in line with the
 * manager; it runs on opening, on the RefreshReadAllBtn event and after each request made here.
 * Both requests go through WaitFor, which turns the buttons off meanwhile.
 */
#include "ui/screens/mail/EmailView.h"

#include "core/events/ui/Menus.h"
#include "engine/interface/RecyclingList.h"
#include "fx/tweens/RectTransformExtension.h"
#include "ui/binding/Bindings.h"
#include "ui/screens/mail/MailItem.h"
#include "ui/screens/mail/ReadEmailView.h"

namespace game {

REGISTER_CLASS(EmailView)

namespace {

// A disabled button gets the grey sprite and the off colour, whatever sprite and label colour are
// passed.
void Dress(Button& button, bool isEnabled, const char* sprite, Color label) {
  button.SetInteractable(isEnabled);
  button.GetComponent<Image>()->SetSprite(MailItem::SpriteOf(isEnabled ? sprite : "mail_btn_grey"));
  button.GetComponentInChildren<Text>()->SetColor(isEnabled ? label : ReadEmailView::kOffColor);
}

}  // namespace

void EmailView::InitOnce() {
  // Kept because Init moves the panel: it starts 1000 away from here and slides back, so reading
  // the position there could pick up a displaced one.
  m_BgOriginPos = m_background->AnchoredPosition();
  const auto make = [this](UIRect& group) -> SceneObject& { return Copy(*m_mail, &group); };
  m_list->SetCells(make, [](size_t index, SceneObject& cell) {
    cell.SetActive(true);
    cell.Get<MailItem>()->Refresh(static_cast<int>(index));
  });
}

void EmailView::Init() {
  m_subscriptions.Add<UIEvent::RefreshReadAllBtn>({this, &EmailView::RefreshEmail});
  RefreshEmail();
  m_background->SetAnchoredPosition(m_BgOriginPos + Vec2{0, 1000});
  DoAnchoredTranslate(m_background, m_BgOriginPos, 0.15f)
      .SetCustomCurve("SettingPanelShow")
      .SetIsUnscaleTime(true);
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
  // A claimed mail puts 0 in place of its id, so the list keeps one entry for each cached mail, in
  // the same order.
  for (const auto& mail : EmailManager::Instance().EmailCache())
    ids.push_back(mail.status == EmailManager::Claimed ? 0 : mail.id);
  WaitFor(this, EmailManager::Instance().PatchAttachEmail(ids, &MailItem::Give));
}

void EmailView::OnClearAllReadClick() { WaitFor(this, EmailManager::Instance().DeleteAllRead(nullptr)); }

// Static, with the view held as an OpenedView, because the player may close the mailbox during the
// wait; the view is touched afterwards only if it is still open.
Task<> EmailView::WaitFor(OpenedView opened, Task<> request) {
  opened.As<EmailView>()->ShowButtons(false, false);
  co_await request;
  if (opened.IsOpen()) opened.As<EmailView>()->RefreshEmail();
}

}  // namespace game
