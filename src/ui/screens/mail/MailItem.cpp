/*
 * Shows one mail as a row and turns claimed mails into gifts for the player. Refresh copies the
 * mail at an index out of EmailManager and sets the row from it; the click handlers then work on
 * that copy. Claim asks the manager to claim one mail and, in its callback, runs Give and then the
 * caller's own step. Give also serves requests for many mails at once.
 */
#include "ui/screens/mail/MailItem.h"

#include "fx/sound/AudioManager.h"
#include "savedata/GameDataTool.h"
#include "ui/TimeFormatHelper.h"
#include "ui/UIManager.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"
#include "ui/screens/mail/ReadEmailView.h"
#include "ui/screens/mail/UnansweredGifts.h"

namespace game {

REGISTER_CLASS(MailItem)

void MailItem::Give(const std::vector<EmailManager::Mail>& mails) {
  // Items of all the mails go into one list, so two mails with two and one items make a single
  // gift of three entries.
  std::vector<Int2> gifts;
  for (const auto& mail : mails)
    for (const auto& item : mail.item_list) gifts.push_back({item.id, item.count});
  UnansweredGifts::Give(gifts, PropComeFromType::Mail);
}

void MailItem::Claim(const EmailManager::Mail& mail, std::function<void()> onClaimed) {
  // The mail is captured by value, because the row may show another one by the time the callback
  // runs.
  EmailManager::Instance().AttachEmail(mail.id, [mail, onClaimed] {
    Give({mail});
    if (onClaimed) onClaimed();
  });
}

std::shared_ptr<Sprite> MailItem::SpriteOf(std::string_view name) {
  return UISpriteResources::LoadSprite("Email", name);
}

void MailItem::OnCreate() {
  OnClick(*background, {this, &MailItem::OnBtnClick});
  OnClick(*claim, {this, &MailItem::OnGetBtnClick});
}

void MailItem::Refresh(int index) {
  itemData = EmailManager::Instance().SeekEmail(index);
  // A mail without an id or a send time hides the row's background object.
  background->Owner().SetActive(itemData.id != 0 && itemData.send_time != 0);
  const bool isUnread = itemData.status == EmailManager::Unread,
             isClaimed = itemData.status == EmailManager::Claimed;
  status->SetSprite(SpriteOf(isUnread ? "mail_youjian2" : "mail_youjian1"));
  background->GetComponent<Image>()->SetSprite(
      SpriteOf(isUnread ? "mail_ingame_zhitiao" : "mail_ingame_zhitiao1"));
  gift->Owner().SetActive(!itemData.item_list.empty());
  gift->SetSprite(SpriteOf(isClaimed ? "mail_gift_open" : "mail_gift_close"));
  // The button needs both a gift and a mail not yet claimed; the gift's picture stays after
  // claiming, but open.
  claim->Owner().SetActive(!itemData.item_list.empty() && !isClaimed);
  SetUsingFont(*title).SetText(itemData.subject);
  SetUsingFont(*sender).SetText(itemData.sender);
  SetUsingFont(*time).SetText(TimeFormatHelper::GetTimeFormatRemain(itemData.expire_time));
}

// Once the server has taken note, the mailbox shows all its lines anew.
void MailItem::OnBtnClick() {
  AudioManager::Instance().PlayAudio(AudioType::ui_click_page);
  if (itemData.status == EmailManager::Unread) EmailManager::Instance().Read(itemData.id);
  UIManager::OpenView<ReadEmailView>({itemData});
}

void MailItem::OnGetBtnClick() {
  // The row looks claimed at once, without waiting for the callback. The next Refresh sets it by
  // the status that EmailManager holds.
  gift->SetSprite(SpriteOf("mail_gift_open"));
  claim->Owner().SetActive(false);
  Claim(itemData);
}

}  // namespace game
