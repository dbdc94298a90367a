/*
 * Fills a grid with toggles and reports the ID of the chosen one. Offer ties each toggle to an ID,
 * a change stores it in m_curTrap, and confirming passes it to OnSelect before the panel is
 * destroyed.
 */
#include "editor/terrain/panels/PickerPanels.h"

#include "config/CfgManager.h"
#include "editor/EditorWidgets.h"
#include "engine/interface/Toggle.h"
#include "traps/TrapinfoConfigBase.h"

namespace game {

REGISTER_CLASS(TrapPickerPanel)
REGISTER_CLASS(TerminalPickerPanel)

void PickerPanel::OnCreate() {
  EditorWidgets::OnClick(*this, "Confirm", {this, &PickerPanel::OnConfirm});
  EditorWidgets::OnClick(*this, "Cancel", [this] { Destroy(&Owner()); });
}

Transform& PickerPanel::GridRoot() const { return EditorWidgets::Node(*this, "Grid").GetTransform(); }

void PickerPanel::Offer(SceneObject& toggle, int id, const std::string& label) {
  toggle.SetName(label);
  EditorWidgets::SetLabel(toggle, label);
  toggle.Get<Toggle>()->SetGroup(GridRoot().GetComponent<ToggleGroup>());
  // Here -1 means no choice. When the choice moves, the old toggle has to report first, or its -1
  // would replace the new ID.
  toggle.Get<Toggle>()->Changed().Add([this, id](bool isOn) { m_curTrap = isOn ? id : -1; });
}

void PickerPanel::OnConfirm() {
  // Without a choice the panel stays open.
  if (m_curTrap == -1) return;
  if (OnSelect) OnSelect(m_curTrap);
  Destroy(&Owner());
}

void TrapPickerPanel::OnCreate() {
  PickerPanel::OnCreate();
  for (const TrapInfo& row : CfgManager::GetTable<TrapInfoTable>())
    if (row.Level == 1)
      Offer(EditorWidgets::Make("TerrainEdit/UI/TrapToggle", &GridRoot()), row.ID, row.Note);
}

void TerminalPickerPanel::OnCreate() {
  PickerPanel::OnCreate();
  int type = 0;
  // The order in the template decides the type, so moving a toggle there changes what it stands
  // for.
  for (Transform* toggle : GridRoot().Children())
    Offer(toggle->Owner(), ++type, std::string(toggle->Owner().Name()));
}

}  // namespace game
