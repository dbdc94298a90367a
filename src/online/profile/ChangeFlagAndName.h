#pragma once

#include "online/profile/FlagChoice.h"
#include "online/profile/ProfileEditor.h"

namespace game {

// Changes the player's flag. The server wants the name with it, which stays as it is.
class ChangeFlagAndName : public UIView<NoParams, ProfileEditor> {
 public:
  void InitOnce() override;
  void Init() override;
  void Clear() override;
  Routine ShowAnimation() override { return SlideIn(); }
  Routine HideAnimation() override { return SlideOut(); }

 private:
  Terms GetTerms() const override;
  std::optional<Task<int>> Request() override;

  Widget<Button> m_flagButton{this, "Root/FlagBtn"};
  Widget<Transform> m_flagRoot{this, "Root/FlagBtn/Root"};
  FlagChoice m_flag;
};

}  // namespace game
