/*
 * Runs the bars that place, change and remove spawns, terminals and traps. The state they share is
 * m_item: when it is null, Place makes a record and passes it to OnPlace; otherwise the buttons
 * write straight into that record. It changes only through Bind, which also brings the buttons
 * into line with it. The trap bar adds a row of tags, which has to be kept in step with m_item.
 */
#include "editor/terrain/panels/ItemInfoBars.h"

#include "config/CfgManager.h"
#include "editor/EditorWidgets.h"
#include "editor/TipManager.h"
#include "editor/terrain/EditorItems.h"
#include "editor/terrain/panels/PickerPanels.h"
#include "engine/interface/Toggle.h"
#include "traps/TrapInfoConfigManager.h"

namespace game {

REGISTER_CLASS(SpawnToolInfoBar)
REGISTER_CLASS(TerminalToolInfoBar)
REGISTER_CLASS(SceneTrapToolInfoBar)

namespace {

// Ties a toggle to its field, so that one table serves to show, change and create a trap. A
// further switch needs an entry here and a toggle at that path. The last value is the position
// shown while no trap is bound.
struct TrapSwitch {
  const char* path;
  bool SceneTrapItemData::*field;
  bool isOnForNew = true;
};
constexpr TrapSwitch kTrapSwitches[] = {{"Switches/Sell", &SceneTrapItemData::SellEnable},
                                        {"Switches/Move", &SceneTrapItemData::MoveEnable},
                                        {"Switches/Upgrade", &SceneTrapItemData::UpgradeEnable},
                                        {"Switches/AutoAttack", &SceneTrapItemData::AutoAttackEnable},
                                        {"Switches/InitAutoAttack", &SceneTrapItemData::IsAutoAttack, false},
                                        {"Switches/MovePosition", &SceneTrapItemData::MovePositionEnable},
                                        {"Switches/MoveRotate", &SceneTrapItemData::MoveRotateEnable}};

template <class TData>
ItemInfoBar::Record RecordOfType(int type) {
  const auto data = std::make_shared<TData>();
  data->Type = type;
  return data;
}

}  // namespace

void ItemInfoBar::OnCreate() {
  EditorWidgets::OnClick(*this, "Rotate", {this, &ItemInfoBar::Rotate});
  EditorWidgets::OnClick(*this, "Place", {this, &ItemInfoBar::Place});
  EditorWidgets::OnClick(*this, "Remove", {this, &ItemInfoBar::Remove});
}

void ItemInfoBar::Bind(Record item) {
  m_item = std::move(item);
  // Rotate and Remove work on m_item, so they are shown only while there is one. The kind can be
  // chosen only for a new item.
  for (const char* path : {"Rotate", "Remove"}) EditorWidgets::Node(*this, path).SetActive(m_item != nullptr);
  if (Transform* kind = GetTransform().Find("Kind")) kind->Owner().SetActive(!m_item);
  EditorWidgets::SetLabel(EditorWidgets::Node(*this, "Place"), m_item ? "Done" : "Place");
}

// The angle counts quarter turns: after 3 comes (3 + 1) % 4 = 0.
void ItemInfoBar::Rotate() const { m_item->SetValue("Angle", (AngleOfItem(*m_item) + 1) % 4); }

void ItemInfoBar::Place() {
  // With an item bound the button reads "Done", and the click only lets go of the item. Its
  // changes are already in the record.
  if (m_item) return Bind(nullptr);
  if (const Record data = MakeRecord()) OnPlace(data);
}

void ItemInfoBar::Remove() {
  // Bind clears m_item, so the record is held here until OnRemove has had it.
  const Record item = m_item;
  Bind(nullptr);
  OnRemove(item);
}

void ItemInfoBar::OfferPicker(const char* path, int& choice) {
  EditorWidgets::OnClick(*this, "Kind/Button", [this, path, &choice] {
    // The bar may be gone before the picker is confirmed. As the choice is a member of the bar,
    // the check has to come before both are used.
    EditorWidgets::Open(path).Get<PickerPanel>()->OnSelect = [bar = Ref(this), &choice](int id) {
      if (bar) EditorWidgets::SetLabel(EditorWidgets::Node(*bar, "Kind/Button"), ToText(choice = id));
    };
  });
}

ItemInfoBar::Record SpawnToolInfoBar::MakeRecord() const { return RecordOfType<SpawnItemData>(m_typeID); }

void TerminalToolInfoBar::OnCreate() {
  ItemInfoBar::OnCreate();
  OfferPicker("TerrainEdit/UI/TerminalPickerPanel", m_typeID);
}

ItemInfoBar::Record TerminalToolInfoBar::MakeRecord() const {
  return RecordOfType<TerminalItemData>(m_typeID);
}

// Traps

void SceneTrapToolInfoBar::OnCreate() {
  ItemInfoBar::OnCreate();
  OfferPicker("TerrainEdit/UI/TrapPickerPanel", m_trapID);
  // Bind hides this button while no trap is bound, which the handler relies on.
  EditorWidgets::OnClick(*this, "Mirror", [this] { Trap()->IsMirrorRotate = !Trap()->IsMirrorRotate; });
  for (const TrapSwitch& entry : kTrapSwitches)
    EditorWidgets::Part<Toggle>(*this, entry.path).Changed().Add([this, field = entry.field](bool isOn) {
      // Without a trap the toggle merely keeps its position, and MakeRecord reads it for the next
      // one.
      if (Trap()) Trap()->*field = isOn;
    });
}

void SceneTrapToolInfoBar::Bind(Record item) {
  ItemInfoBar::Bind(std::move(item));
  const auto config = Trap() ? TrapInfoConfigManager::Instance().GetBaseConfig(Trap()->TrapID) : nullptr;
  EditorWidgets::Node(*this, "Mirror").SetActive(config && config->IsMirrorRotate);
  // Letting go of a trap puts the toggles back to the values for a new one, so its settings don't
  // pass to the next trap.
  for (const TrapSwitch& entry : kTrapSwitches)
    EditorWidgets::Part<Toggle>(*this, entry.path)
        .SetIsOn(Trap() ? Trap()->*entry.field : entry.isOnForNew, false);
  // Compares the records themselves and not their contents, so of two equal traps only the chosen
  // one is coloured.
  for (const Tag& tag : m_tags)
    tag.view->Get<Image>()->SetColor(tag.item == m_item ? m_selectedColor : Color());
}

void SceneTrapToolInfoBar::Fill(const std::vector<Record>& items) {
  for (const Tag& tag : std::exchange(m_tags, {})) Destroy(tag.view);
  for (const Record& item : items) Append(item);
  // Each Append has bound its own trap. This undoes the last one, so that nothing is selected
  // until a tag is clicked.
  Bind(nullptr);
}

void SceneTrapToolInfoBar::Append(Record item) {
  const int id = static_cast<SceneTrapItemData&>(*item).TrapID;
  const auto config = TrapInfoConfigManager::Instance().GetBaseConfig(id);
  SceneObject& view =
      EditorWidgets::Make("TerrainEdit/UI/TrapTag", &EditorWidgets::Node(*this, "Tags").GetTransform());
  EditorWidgets::SetLabel(view, config ? config->BaseInfo.Note : ToText(id));
  view.Get<Button>()->Clicked().Add([this, item] { Bind(item); });
  // The tag has to be in the list before Bind, which colours the tags.
  m_tags.push_back({item, &view});
  Bind(std::move(item));
}

ItemInfoBar::Record SceneTrapToolInfoBar::MakeRecord() const {
  // An ID that isn't in the table gives a tip and no record, and Place then does nothing.
  if (!CfgManager::GetTable<TrapInfoTable>().GetRecord(m_trapID)) {
    TipManager::Tell("Editor_NoTrap");
    return nullptr;
  }
  const auto data = std::make_shared<SceneTrapItemData>();
  data->TrapID = m_trapID;
  for (const TrapSwitch& entry : kTrapSwitches)
    (*data).*entry.field = EditorWidgets::Part<Toggle>(*this, entry.path).IsOn();
  return data;
}

void SceneTrapToolInfoBar::Remove() {
  // The tag is found by m_item, so it has to go before the base method clears that.
  if (const auto tag = std::ranges::find(m_tags, m_item, &Tag::item); tag != m_tags.end()) {
    Destroy(tag->view);
    m_tags.erase(tag);
  }
  ItemInfoBar::Remove();
}

}  // namespace game
