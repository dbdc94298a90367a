/*
 * Shows a tile's parameters as rows and writes each change straight into the data, which is shared
 * with the caller. SetTileData rebuilds the list, AddField picks a toggle or a text input by the
 * type of the value, and OnText turns text back into that type.
 */
#include "editor/terrain/panels/TileDataInput.h"

#include "editor/EditorWidgets.h"
#include "editor/TipManager.h"
#include "engine/interface/InputField.h"
#include "engine/interface/Toggle.h"

namespace game {

REGISTER_CLASS(TileDataInput)

void TileDataInput::SetTileData(std::shared_ptr<ATileDataBase> data) {
  Transform& list = EditorWidgets::Node(*this, "Content/FieldList").GetTransform();
  // The old rows go before m_data changes, because their handlers write into whatever it holds.
  EditorWidgets::DestroyChildren(list);
  m_data = std::move(data);
  EditorWidgets::SetLabel(EditorWidgets::Node(*this, "Content/Title/Name"),
                          m_data ? m_data->GetClassName() : "");
  if (!m_data) return;
  for (const auto& [name, value] : m_data->GetParams()) AddField(list, name, value);
}

void TileDataInput::AddField(Transform& list, const std::string& name, ATileDataBase::Value value) {
  Transform& row = EditorWidgets::Make("TerrainEdit/UI/Field", &list).GetTransform();
  // Each row goes to the front, so parameters a, b, c are listed as c, b, a.
  row.SetAsFirstSibling();
  row.Owner().SetName(name);
  EditorWidgets::SetLabel(EditorWidgets::Node(row, "Key"), name);
  auto& input = EditorWidgets::Part<InputField>(row, "Input");
  auto& toggle = EditorWidgets::Part<Toggle>(row, "Toggle");
  const bool* flag = std::get_if<bool>(&value);
  input.Owner().SetActive(!flag);
  toggle.Owner().SetActive(flag != nullptr);
  if (flag) {
    toggle.SetIsOn(*flag, false);
    toggle.Changed().Add([this, name](bool isOn) { m_data->SetValue(name, isOn); });
    return;
  }
  // The type found here is kept for the row, so a whole number isn't written back as a fraction.
  const bool isWhole = std::holds_alternative<int>(value);
  input.SetContent(isWhole ? FieldContent::WholeNumbers : FieldContent::Numbers);
  input.SetText(std::visit([](auto typed) { return ToText(typed); }, value), false);
  input.Changed().Add([this, name, isWhole](std::string text) { OnText(name, isWhole, text); });
}

void TileDataInput::OnText(const std::string& name, bool isWhole, const std::string& text) const {
  if (int whole = 0; isWhole && ParseInt(text, whole)) return m_data->SetValue(name, whole);
  if (float number = 0; !isWhole && ParseFloat(text, number)) return m_data->SetValue(name, number);
  // Reached when the text can't be read as the row's type. The data keeps its last valid value.
  TipManager::Tell("Editor_BadValue", name);
}

}  // namespace game
