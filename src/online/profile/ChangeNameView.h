/*
 * Declares the nickname editor, which leaves price, waiting and closing to ProfileEditor and adds
 * an input field, which it focuses again after a refusal.
 */
#pragma once

#include "online/profile/ProfileEditor.h"

namespace game {

// Changes the player's nickname.
class ChangeNameView : public UIView<NoParams, ProfileEditor> {
 public:
  void InitOnce() override;
  void Init() override;
  void AfterAnimationInit() override;
  Routine ShowAnimation() override { return SlideIn(); }
  Routine HideAnimation() override { return SlideOut(); }

 private:
  Terms GetTerms() const override;
  std::optional<Task<int>> Request() override;
  void OnRefused() override { m_input->Focus(); }

  Widget<InputField> m_input{this, "Root/Input"};
};

}  // namespace game
