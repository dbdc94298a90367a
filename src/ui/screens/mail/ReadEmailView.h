/*
 * Declares the view of a single mail, which works on its own copy of the mail, and the two label
 * colours it shares with the mailbox's buttons.
 */
#pragma once

#include "online/mail/EmailManager.h"
#include "ui/ChildViews.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

struct ReadEmailParams {
  // Held by value, so changes in the mailbox don't reach an open view.
  EmailManager::Mail ItemData;
};

// One mail with its gift.
class ReadEmailView : public BlurBackgroundViewBase<ReadEmailParams> {
 public:
  // Of the words on the mail screens' buttons.
  static constexpr Color kClaimColor{148 / 255.f, 81 / 255.f, 26 / 255.f, 1},
      kOffColor{87 / 255.f, 87 / 255.f, 87 / 255.f, 1};

  void Init() override;

 private:
  // The claimed state is passed in, because a claim made here doesn't change the status in
  // ItemData.
  void SetFormat(bool isClaimed);
  void OnConfirmBtnClick();

  Widget<Transform> m_background{this, "Bg"};
  Widget<Text> m_title{this, "Bg/Subject"}, m_sender{this, "Bg/Sender"}, m_date{this, "Bg/Date"},
      m_remain{this, "Bg/Remain"}, m_body{this, "Bg/Body"}, m_claimText{this, "Bg/ConfirmBtn/Text (TMP)"};
  Widget<Button> m_claim{this, "Bg/ConfirmBtn", {this, &ReadEmailView::OnConfirmBtnClick}};
  Widget<Transform> m_attachments{this, "Bg/Items"};
  ChildViews<> itemViewList{this};
};

}  // namespace game
