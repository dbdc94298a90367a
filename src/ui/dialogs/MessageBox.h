// Asks or tells something:
//
//   UIManager::OpenView<MessageBox>({.TitleKey = "Exit_Game",
//                                    .ContentKey = "ConfirmExit",
//                                    .OnConfirm = {this, &MainMenu::Quit}});
//
// It has the buttons that it gets actions for, and always one to close it.
#pragma once

#include <optional>

#include "engine/base/Math.h"
#include "ui/binding/BindableProperty.h"
#include "ui/binding/I18NBO.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

// Keys lead to texts in the player's language; contents are shown as they are.
struct MessageBoxParams {
  std::string TitleContent;
  std::string TitleKey;  // wins over the content
  std::optional<Color> TitleColor;
  std::string ContentKey;
  std::optional<Color> ContentColor;
  std::string Content;           // wins over the key
  std::string ConfirmButtonKey;  // empty: "Confirm"
  std::string CancelButtonKey;   // empty: "Cancel"
  int CoinNum = 0;               // the price on the buy button

  // The box closes before these run, so that they may open another one.
  Action OnConfirm;
  Action OnCancel;
  Action OnBuy;
  Action OnVipClick;
  // The player has chosen nothing. The box closes afterwards.
  Action OnClose;
  // The player has watched an advert for it.
  Action OnWatchAd;

  // Whether they look the same: a queue takes only one of them.
  friend bool operator==(const MessageBoxParams& a, const MessageBoxParams& b);
};

class MessageBox : public BlurBackgroundViewBase<MessageBoxParams> {
 public:
  void InitOnce() override;
  void Init() override;
  void Cancel() override { OnClose(); }
  void OnClose() override;

 private:
  void WatchAd();

  PoppingPart m_mainContent{this, "Content", 0.15f, 0.15f};
  Widget<Text> m_titleText{this, "Content/Title/Text"}, m_contentText{this, "Content/Content/Content"};
  Widget<Button> m_confirmBtn{this, "Content/Content/Btn/ConfirmBtn"};
  Widget<Button> m_cancelBtn{this, "Content/Content/Btn/CancelBtn"};
  Widget<Button> m_watchAdBtn{this, "Content/Content/Btn/ADBtn", {this, &MessageBox::WatchAd}};
  Widget<Button> m_buyBtn{this, "Content/Content/Btn/BuyBtn"};
  Widget<Button> m_vipBtn{this, "Content/Content/Btn/VipBtn"};
  Widget<Text> m_confirmText{this, "Content/Content/Btn/ConfirmBtn/Text (TMP)"};
  Widget<Text> m_cancelText{this, "Content/Content/Btn/CancelBtn/Text (TMP)"};
  Widget<Text> m_coinNum{this, "Content/Content/Btn/BuyBtn/Text (TMP)"};

  TBindableObject<AI18NBO> m_title, m_content, m_confirm, m_cancel;
  Color m_titleColor, m_contentColor;
  float m_openedAt = 0;
};

}  // namespace game
