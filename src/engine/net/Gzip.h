#pragma once

#include <string>
#include <string_view>

namespace engine {

// Compresses bytes into the format of a .gz file.
std::string Gzip(std::string_view bytes);

}  // namespace engine
