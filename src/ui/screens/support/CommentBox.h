#pragma once

#include <string>

#include "ui/dialogs/BlurBackground.h"

namespace game {

struct CommentBoxParams {
  std::string TitleContent;
  std::string TitleKey;                           // wins over the content
  std::string ConfirmButtonKey, CancelButtonKey;  // empty: "Confirm" and "Cancel"
  Action OnConfirm, OnCancel;                     // it has the buttons that it gets actions for
};

// The question whether the player would like to rate the game.
class CommentBox : public BlurBackgroundViewBase<CommentBoxParams> {
 public:
  void InitOnce() override;
  void Init() override;
  void Cancel() override { OnClose(); }
  void OnClose() override { CloseWith(UIParameters().OnCancel); }

 private:
  PoppingPart m_content{this, "Content", 0.15f, 0.15f};
  Widget<Text> m_title{this, "Content/Title"};
  Widget<Button> m_confirm{this, "Content/Btn/ConfirmBtn"},
      m_cancel{this, "Content/Btn/CancelBtn", {this, &CommentBox::OnClose}};
  Widget<Text> m_confirmText{this, "Content/Btn/ConfirmBtn/Text (TMP)"},
      m_cancelText{this, "Content/Btn/CancelBtn/Text (TMP)"};
};

}  // namespace game
