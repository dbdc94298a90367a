/*
 * Shows one mail with a small view for each thing in its gift, and claims that gift through
 * MailItem. Init fills the texts from the mail in the parameters, opens the item views and leaves
 * the state of button and body to SetFormat. After a successful claim only SetFormat runs again,
 * so texts and items stay as they are.
 */
#include "ui/screens/mail/ReadEmailView.h"

#include "core/UIViewName.h"
#include "ui/TimeFormatHelper.h"
#include "ui/UIAnimation.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"
#include "ui/screens/mail/MailItem.h"

namespace game {

struct EmailItemParams {
  int item_id = 0, item_count = 0;
};

// One thing of a mail's gift.
class EmailItemView : public UIView<EmailItemParams> {
 public:
  void Init() override {
    m_icon->SetSprite(UISpriteResources::ItemIcon(UIParameters().item_id));
    m_count->SetText(ToText(UIParameters().item_count));
  }

 private:
  Widget<Image> m_icon{this, "Icon"};
  Widget<Text> m_count{this, "Count"};
};

REGISTER_CLASS(EmailItemView)
REGISTER_CLASS(ReadEmailView)

void ReadEmailView::Init() {
  const EmailManager::Mail& mail = UIParameters().ItemData;
  SetUsingFont(m_title).SetText(mail.subject);
  SetUsingFont(m_sender).SetText(mail.sender);
  SetUsingFont(m_body).SetText(mail.context);
  SetUsingFont(m_remain).SetText(TimeFormatHelper::GetTimeFormatRemain(mail.expire_time));
  m_date->SetText(TimeFormatHelper::GetTimeFormat(mail.send_time));
  // Each entry gets its own view under m_attachments, with its id and count; a mail without a gift
  // opens none.
  for (const auto& item : mail.item_list)
    itemViewList.Open(UIViewName::EmailItemView, m_attachments, EmailItemParams{item.id, item.count});
  SetFormat(mail.status == EmailManager::Claimed);
  UIAnimation::PopIn(m_background, 0.2f, TweenMode::Smooth);
}

void ReadEmailView::SetFormat(bool isClaimed) {
  const bool hasGift = !UIParameters().ItemData.item_list.empty();
  m_claim->Owner().SetActive(hasGift);
  m_attachments->Owner().SetActive(hasGift);
  UIRect& body = m_body->GetRect();
  // Without a gift the row of items is hidden, and the body takes 300 in height instead of 200.
  body.SetSizeDelta({body.SizeDelta().x, hasGift ? 200.0f : 300.0f});
  // A claimed gift keeps its button in view, but off and with other words.
  m_claim->SetInteractable(!isClaimed);
  SetTextAndFont(m_claimText, isClaimed ? "Email_AlreadReceive" : "Receive")
      .SetColor(isClaimed ? kOffColor : kClaimColor);
}

void ReadEmailView::OnConfirmBtnClick() {
  // The callback may run after the view has closed, so opened is asked before this is touched.
  MailItem::Claim(UIParameters().ItemData, [this, opened = OpenedView(this)] {
    if (opened.IsOpen()) SetFormat(true);
  });
}

}  // namespace game
