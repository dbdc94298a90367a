/*
 * Translates class names stored in old archives into the present ones. Init fills a table from
 * earlier to new names, BindToType searches a stored name for them, and Names uses that to tell
 * whether a stored name means a given class. A world reset empties the table, so Init has to run
 * again before archives are loaded.
 */
#include "savedata/DataTypeBinder.h"

#include "engine/base/Log.h"
#include "engine/base/OrderedMap.h"
#include "engine/scene/World.h"

namespace game {

namespace {
engine::OrderedMap<std::string, std::string> g_typeHistories;
AT_START(engine::World::OnReset([] { g_typeHistories.clear(); }));
}  // namespace

void DataTypeBinder::RegisterDataTypeChanged(const std::string& newType,
                                             const std::vector<std::string>& oldTypes) {
  for (const std::string& name : oldTypes) {
    if (g_typeHistories.Contains(name))
      engine::Log::Error("[DataTypeBinder] Type '{0}' has been register, please check.", name);
    else
      g_typeHistories[name] = newType;
  }
}

std::string DataTypeBinder::BindToType(std::string_view typeName) {
  std::string bound(typeName);
  for (const auto& [oldName, newName] : g_typeHistories) {
    size_t at = bound.find(oldName);
    if (at == std::string::npos) continue;
    // The search goes on behind the inserted text, since a new name may contain the old one:
    // "GameData" becomes "Tarnwick.DataArchive.Raw.GameData", and a search from the start would
    // never end.
    for (; at != std::string::npos; at = bound.find(oldName, at + newName.size()))
      bound.replace(at, oldName.size(), newName);
    break;
  }
  return bound;
}

bool DataTypeBinder::Names(std::string_view storedName, std::string_view className) {
  // Compared unbound first, as binding a present name can put the prefix in twice.
  return storedName == className || BindToType(storedName) == className;
}

void DataArchiveTypesChangedHistory::Init() {
  const std::string raw = "Tarnwick.DataArchive.Raw.";
  DataTypeBinder::RegisterDataTypeChanged(raw + "GameData", {"DataStorage", "GameData"});
  DataTypeBinder::RegisterDataTypeChanged(raw + "Deprecated.SettingData_v0", {"SettingData"});
  DataTypeBinder::RegisterDataTypeChanged(raw + "LevelModeData", {"LevelModeData"});
  DataTypeBinder::RegisterDataTypeChanged(raw + "LevelData", {"LevelData"});
  DataTypeBinder::RegisterDataTypeChanged(raw + "Deprecated.TutorialDataItem_v0",
                                          {"Tarnwick.DataArchive.Raw.TutorialDataItem"});
}

}  // namespace game
