/*
 * Makes both the enumeration's names and the clips' addresses from the one list in AudioTypes.inc,
 * by giving SOUND another meaning before each include.
 */
#include "config/AudioType.h"

namespace game {

const EnumInfo& EnumInfoOf(AudioType*) {
  static const EnumInfo info = {"AudioType",
                                {
#define SOUND(folder, name, number) {#name, number},
#include "config/AudioTypes.inc"
#undef SOUND
                                }};
  return info;
}

std::string ClipAddressOf(AudioType sound) {
  std::string folder, name = ToText(sound);
  switch (sound) {
#define SOUND(itsFolder, name, number) \
  case AudioType::name:                \
    folder = itsFolder;                \
    break;
#include "config/AudioTypes.inc"
#undef SOUND
    default:
      // A value outside the list has no clip, and its address is empty.
      return "";
  }
  // These were numbered with a hyphen, which an enumeration can't have.
  if (name.starts_with("monster_skill_dance_")) name[name.rfind('_')] = '-';
  // Only the last underscore was changed, so monster_skill_dance_2 ends as
  // monster_skill_dance-2.ogg.
  return folder + name + ".ogg";
}

}  // namespace game
