/*
 * Supplies ProfileEditor with the terms and the request for a change of flag; the base class
 * handles price, waiting and closing.
 */
#include "online/profile/ChangeFlagAndName.h"

#include "online/AccountManager.h"
#include "savedata/GameDataTool.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(ChangeFlagAndName)

ProfileEditor::Terms ChangeFlagAndName::GetTerms() const {
  // The flag has its own pair of functions for the free change, apart from that of the nickname.
  return {&GameDataTool::GetChangeFlagNeedCoinSymbol, &GameDataTool::SetFirstFlagChangeSymbol,
          PropCostForType::ModifyFlag, "Support_Succ"};
}

void ChangeFlagAndName::InitOnce() {
  ProfileEditor::InitOnce();
  BindInteractable(m_flagButton, m_isServerRequest, true);
  OnClick(m_flagButton, {&m_flag, &FlagChoice::OnClickChangeFlag});
}

void ChangeFlagAndName::Init() {
  ProfileEditor::Init();
  m_flag.Open(m_flagRoot);
}

void ChangeFlagAndName::Clear() { m_flag.Close(); }

std::optional<Task<int>> ChangeFlagAndName::Request() {
  // Confirming without a new choice sends the account's flag as it was when the editor opened.
  return AccountManager::Instance().SetFlagAndName(m_flag.Selected());
}

}  // namespace game
