#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "online/mail/EmailManager.h"

namespace game {

// A line of the mailbox. A tap opens the mail; its button claims the gift.
class MailItem : public Component {
 public:
  Ref<Button> background, claim;
  Ref<Image> status, gift;
  Ref<Text> title, time, sender;
  FIELDS(MailItem, background, claim, status, gift, title, time, sender)

  // Gives the player the gifts of these mails, and shows them.
  static void Give(const std::vector<EmailManager::Mail>& mails);
  // Claims one mail's gift, and gives it.
  static void Claim(const EmailManager::Mail& mail, std::function<void()> onClaimed = nullptr);
  // A picture of the mail screens.
  static std::shared_ptr<Sprite> SpriteOf(std::string_view name);

  void OnCreate() override;
  // Shows the mail at that place of the mailbox.
  void Refresh(int index);

 private:
  void OnBtnClick();
  void OnGetBtnClick();

  EmailManager::Mail itemData;
};

}  // namespace game
