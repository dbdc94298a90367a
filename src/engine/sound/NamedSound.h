// Soft stand-ins for sounds that nobody has described yet, made from what their names say.
#pragma once

#include <string_view>

#include "engine/sound/Synthesis.h"

namespace engine {

// "door_open" and "box_fall" sound like what they are called; other names give a short melody. The same name
// always gives the same sound, another one another pitch or tune.
SoundDescription SoundFromName(std::string_view name);

}  // namespace engine
