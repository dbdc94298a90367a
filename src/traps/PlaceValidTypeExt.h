#pragma once

#include <string>

#include "levelmap/TileTypes.h"

namespace game::PlaceValidTypeExt {

// The code of the text that tells why a trap doesn't fit; empty when it does.
std::string ToErrorStringKey(PlaceValidType type);

}  // namespace game::PlaceValidTypeExt
