#pragma once

#include "engine/scene/Task.h"
#include "online/profile/FlagChoice.h"
#include "ui/binding/BindableProperty.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

struct AccountInfoInDareParams {
  Action closeCb;  // when the player leaves without saving
};

// Before the first challenge: name, flag and portrait for the leaderboard, all at once and for free.
class AccountInfoViewInDare : public BlurBackgroundViewBase<AccountInfoInDareParams> {
 public:
  void InitOnce() override;
  void Init() override;
  void Cancel() override;
  void PreClear() override;

 private:
  void OnClickChangeAvatar();
  static Task<> OnClickConfirm(Ref<AccountInfoViewInDare> self);
  void Close();

  PoppingPart m_root{this, "Root", 0.25f, 0.2f};
  Widget<Transform> m_avatarRoot{this, "Root/AvatarBtn/Root"}, m_flagRoot{this, "Root/FlagBtn/Root"};
  Widget<InputField> m_input{this, "Root/Input"};
  Widget<Button> m_confirm{this, "Root/ConfirmBtn"},
      m_avatarButton{this, "Root/AvatarBtn", {this, &AccountInfoViewInDare::OnClickChangeAvatar}},
      m_flagButton{this, "Root/FlagBtn"};
  TBindableValue<bool> m_isServerRequest;
  ChildViews<> m_AvatarView{this};
  FlagChoice m_flag;
};

}  // namespace game
