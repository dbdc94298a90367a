// Lets a play script hold the lab to its word:
//
//   note-values        remembers the values that the open page of either lab shows for its trap
//   expect values      in a level: each noted trap stands there with just these, and has grown
#include "engine/script/PlayScript.h"
#include "traplab/lab/PropertyBars.h"
#include "traplab/oldlab/EnhanceBarItemView.h"
#include "traps/TrapBase.h"
#include "traps/TrapInfoConfigManager.h"
#include "traps/TrapManager.h"
#include "ui/binding/Bindings.h"

namespace game {

namespace {

std::map<int, std::map<std::string, float>> g_notedValues;  // by trap and field

// The value ends the text, but for its unit.
template <class Row>
bool NoteValue(IUIView& view, const char* path) {
  const Row* row = view.As<Row>();
  if (!row || row->IsClosed()) return false;
  const std::string text = view.GetTransform().Find(path)->GetComponent<Text>()->GetText();
  const size_t end = text.find_last_of("0123456789");
  const float value = std::stof(text.substr(text.find_last_not_of("-.0123456789", end) + 1));
  const auto& shown = row->UIParameters();
  g_notedValues[shown.trapInfo->BaseInfo.ID][shown.prop.Properties.at(0).Property] =
      text.ends_with('%') ? value / 100 : value;
  return true;
}

Task<> NoteValuesCommand(ScriptArguments) {
  int rows = 0;
  for (int i = 0; i < UIManager::GetOpeningUIViewCount(); ++i) {
    IUIView& view = *UIManager::GetOpeningUI(i);
    rows += NoteValue<TrapEnhanceBarItem>(view, "Value") +
            NoteValue<EnhanceBarItemView>(view, "EnhanceBar/PropText");
  }
  if (rows == 0) throw ScriptError("no page of the lab is open");
  co_return;
}

void ExpectValuesOf(int trapID, const std::map<std::string, float>& values) {
  const auto& traps = TrapManager::Instance().GetInGameTraps();
  const auto trap =
      std::ranges::find(traps, trapID, [](const Ref<TrapBase>& placed) { return placed->ID(); });
  if (trap == traps.end()) throw ScriptError(Format("trap {0} isn't on the map", trapID));
  const auto plain = TrapInfoConfigManager::Instance().GetConfig(trapID, false);
  bool hasGrown = false;
  for (const auto& [field, shown] : values) {
    const float value = (*trap)->Info->Get<float>(field);
    if (std::abs(value - shown) > 0.006f)  // the old lab shows two decimals
      throw ScriptError(Format("{0} of trap {1} is {2}; the lab showed {3}", field, trapID, value, shown));
    hasGrown |= value != plain->Get<float>(field);
  }
  if (!hasGrown) throw ScriptError(Format("trap {0} is as it was at first", trapID));
}

Task<> ExpectValuesCommand(ScriptArguments) {
  if (g_notedValues.empty()) throw ScriptError("no values have been noted");
  for (const auto& [trapID, values] : std::exchange(g_notedValues, {})) ExpectValuesOf(trapID, values);
  co_return;
}

AT_START(PlayScript::AddCommand("note-values", NoteValuesCommand) &&
         PlayScript::AddCommand("expect values", ExpectValuesCommand));

}  // namespace

}  // namespace game
