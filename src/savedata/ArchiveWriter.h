// Writes a record in the .NET Remoting Binary Format.
#pragma once

#include <string>

#include "engine/base/Reflection.h"

namespace game {

// The version entries stand before the record's own fields.
std::string WriteArchive(const engine::TypeInfo& type, const void* record, int majorVersion,
                         int minorVersion);

}  // namespace game
