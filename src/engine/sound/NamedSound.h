// Soft stand-ins for sounds that are listed but not described: nothing plays them yet.
#pragma once

#include <string_view>

#include "engine/sound/Synthesis.h"

namespace engine {

// A short melody, which is always the same for the same name.
SoundDescription SoundFromName(std::string_view name);

}  // namespace engine
