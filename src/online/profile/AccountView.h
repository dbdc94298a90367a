#pragma once

#include "ui/ChildViews.h"
#include "ui/UIView.h"

namespace game {

// The account of the player in a corner of the menu. It opens the profile, and closes when the player logs
// out.
class AccountView : public UIView<> {
 public:
  void InitOnce() override;
  void Init() override;
  void Refresh() override;

 private:
  void OnShowDetail();
  Widget<Text> m_nickname{this, "Nickname"};
  Widget<Button> m_account{this, ""}, m_portrait{this, "AvatarRoot"};
  Widget<UIRect> m_avatarRoot{this, "AvatarRoot"}, m_flagRoot{this, "FlagRoot"};
  ChildViews<> m_parts{this};
};

}  // namespace game
