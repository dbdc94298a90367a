/*
 * Translates between layer names and numbers by searching a small table, and builds bit masks from
 * names.
 */
#include "engine/scene/Layers.h"

#include "engine/base/Log.h"

namespace engine {

namespace {
// Data files hold masks as numbers: a layer keeps its number.
constexpr std::pair<int, std::string_view> kNames[] = {
    {0, "Default"},      {5, "UI"},           {8, "Terrain"},  {9, "Prop"},      {10, "Player"},
    {11, "Element"},     {12, "TrapShow"},    {13, "TrapBox"}, {14, "TrapWall"}, {15, "Wall"},
    {16, "Interactive"}, {17, "LevelSelect"}, {18, "SubUI_1"}, {19, "Debris"},
};
}  // namespace

int Layers::Find(std::string_view name) {
  for (const auto& [layer, known] : kNames)
    if (known == name) return layer;
  return -1;
}

std::string_view Layers::Name(int layer) {
  for (const auto& [known, name] : kNames)
    if (known == layer) return name;
  // Numbers without an entry in the table, such as 6, end up here.
  return {};
}

int Layers::Mask(std::initializer_list<std::string_view> names) {
  // Each known name adds one bit: "Default" and "UI" are layers 0 and 5, so their mask is 1 | 32 =
  // 33. An empty list gives 0.
  int mask = 0;
  for (const std::string_view name : names) {
    const int layer = Find(name);
    if (layer < 0)
      Log::Error("There is no layer named '{0}'.", name);
    else
      mask |= Mask(layer);
  }
  return mask;
}

}  // namespace engine
