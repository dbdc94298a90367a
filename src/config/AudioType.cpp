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

}  // namespace game
