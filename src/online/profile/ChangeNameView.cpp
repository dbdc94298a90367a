/*
 * Supplies ProfileEditor with the terms, the input check and the request for a new nickname.
 * Submitting the field clicks whichever button is shown, so it takes the same free or paid path as
 * a tap.
 */
#include "online/profile/ChangeNameView.h"

#include "engine/interface/InputField.h"
#include "online/AccountManager.h"
#include "savedata/GameDataTool.h"

namespace game {

REGISTER_CLASS(ChangeNameView)

ProfileEditor::Terms ChangeNameView::GetTerms() const {
  return {&GameDataTool::GetChangeNameNeedCoinSymbol, &GameDataTool::SetFirstNameChangeSymbol,
          PropCostForType::ModifyNickname, "Set_Nickname_Success"};
}

void ChangeNameView::InitOnce() {
  ProfileEditor::InitOnce();
  m_input->Submitted().Add([this](const std::string&) { Confirm(); });
}

void ChangeNameView::Init() {
  ProfileEditor::Init();
  m_input->SetText("");
}

void ChangeNameView::AfterAnimationInit() { m_input->Focus(); }

std::optional<Task<int>> ChangeNameView::Request() {
  // With no request, Change sends nothing and calls OnRefused, which focuses the field.
  if (!CheckNickname(m_input)) return std::nullopt;
  return AccountManager::Instance().SetNickName(m_input->GetText(), false);
}

}  // namespace game
