/*
 * Describes a view that logs the player in and tells its opener through a callback. The widgets
 * are found by their paths below the view, and each provider has a root that is shown or hidden as
 * a whole, apart from the button inside it that takes the click.
 */
#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/Task.h"
#include "ui/UIView.h"
#include "ui/binding/BindableProperty.h"

namespace game {

enum class AccountType;

struct AccountLoginParams {
  // May be empty. It runs only when the login returns SUCCESS.
  Action OnSuccessLogin;
};

// Offers the ways to log in: with an account of this device, or with one of a provider.
class AccountLoginView : public UIView<AccountLoginParams> {
 public:
  bool IsForceNewGuestAccount = false;
  // Needs at least two entries: both are read with at(), which throws when one is missing.
  std::vector<Color> GoogleTextColor{{}, {}};  // usually, and while the pointer lies on it
  FIELDS_EXTENDING(AccountLoginView, IUIView, IsForceNewGuestAccount, GoogleTextColor)

  void InitOnce() override;
  void Init() override;
  void Refresh() override;

 private:
  void OnPointerEnter();
  void OnPointerExit();
  void BindLogin(Button& button, AccountType type);
  static Task<> Login(Ref<AccountLoginView> self, AccountType type);
  Task<int> Ask(AccountType type) const;

  Widget<Button> m_device{this, "Login_Normal/Login"}, m_google{this, "Third/Google/BG"};
  Widget<Button> m_facebook{this, "Third/SmallIcon/Facebook/BG"}, m_apple{this, "Third/SmallIcon/Apple/BG"};
  Widget<Button> m_tap{this, "Third/SmallIcon/TapTap/Button"};
  Widget<SceneObject> m_googleRoot{this, "Third/Google"}, m_facebookRoot{this, "Third/SmallIcon/Facebook"};
  Widget<SceneObject> m_appleRoot{this, "Third/SmallIcon/Apple"}, m_tapRoot{this, "Third/SmallIcon/TapTap"};
  Widget<SceneObject> m_mask{this, "Mask"};
  Widget<Text> m_text{this, "Third/Google/BG/Text (TMP)"};
  // Bound to the widgets once in InitOnce(), so assigning a value is enough to update what is
  // shown.
  TBindableValue<bool> m_isLogin, m_isSupportGoogle, m_isSupportFB, m_isSupportTap, m_isSupportApple;
};

}  // namespace game
