/*
 * Declares the profile panel with its widgets, looked up by path below Root, and the view model
 * that tells which sign-in providers are offered and bound. The handlers for binding, switching,
 * saving and unregistering are static. They get no panel pointer, so they can't rely on its
 * widgets after a wait.
 */
#pragma once

#include <array>

#include "engine/scene/Task.h"
#include "online/AccountManager.h"
#include "online/profile/AccountVM.h"
#include "ui/ChildViews.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

// The player's profile, and the way to all that changes it.
class AccountDetailPanel : public BlurBackgroundViewBase<> {
 public:
  std::array<Color, 2> GoogleTextColor;  // as it is, and below the pointer
  FIELDS_EXTENDING(AccountDetailPanel, DimmingView, GoogleTextColor)

  void InitOnce() override;
  void Init() override;

 private:
  // The three values fit one provider's set: for Google, IsSupportGoogle and IsBindGoogle of
  // AccountDetailVM with GoogleID of AccountVM.
  void BindProvider(Button& button, AccountType type, TBindableValue<bool>& isSupported,
                    TBindableValue<bool>& isBound, TBindableValue<std::string>& id);
  static Task<> OnBind(AccountType type);
  static void OnSwitchAccount();
  static void OnConfirmSwitch();
  static Task<> SaveData();
  static void Unregister();
  static void OpenConfirm();
  static Task<> ConfirmUnregister();
  // Behind the closed mask.
  static void Leave();

  Widget<AccountDetailVM> m_detail{this, ""};
  PoppingPart m_root{this, "Root", 0.25f, 0.2f};
  // Lies inside the m_modifyAvatar button, so hiding that button hides the portrait too.
  Widget<Transform> m_avatarRoot{this, "Root/Avatar/Root"};
  Widget<Text> m_nickname{this, "Root/Nickname/Text"}, m_uid{this, "Root/UID/Text"};
  Widget<Image> m_flag{this, "Root/Flag/Icon"};
  Widget<Button> m_modifyAvatar{this, "Root/Avatar"}, m_modifyNickname{this, "Root/Nickname"},
      m_modifyFlag{this, "Root/Flag"}, m_copy{this, "Root/UID"}, m_switch{this, "Root/SwitchBtn"},
      m_unregister{this, "Root/UnregisterBtn"};
  // m_notBound is a child of m_bindArea and vanishes with it, while m_offline stands outside and
  // can be shown alone.
  Widget<SceneObject> m_bindArea{this, "Root/Bind"}, m_notBound{this, "Root/Bind/NotBound"},
      m_offline{this, "Root/Offline"};
  Widget<Button> m_google{this, "Root/Bind/Buttons/Google"}, m_facebook{this, "Root/Bind/Buttons/Facebook"},
      m_apple{this, "Root/Bind/Buttons/Apple"};
  Widget<Text> m_googleLabel{this, "Root/Bind/Buttons/Google/Label"};
  ChildViews<> m_avatarView{this};
};

}  // namespace game
