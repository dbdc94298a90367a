/*
 * Reads the command line in one pass: a name that takes a value is mapped to the field it fills, a
 * switch sets its flag, and anything else throws.
 */
#include "game/Options.h"

#include <stdexcept>

namespace game {

Options Options::Parse(int count, const char* const* arguments) {
  Options options;
  // Argument 0 is the program itself.
  for (int i = 1; i < count; ++i) {
    const std::string name = arguments[i];
    std::string* value = name == "--script"   ? &options.script
                         : name == "--scene"  ? &options.scene
                         : name == "--data"   ? &options.data
                         : name == "--server" ? &options.server
                                              : nullptr;
    if (value) {
      *value = ++i < count ? arguments[i] : "";
      // In "--script --headless" the second name would become the file, so it is refused, as is a
      // missing or empty value.
      if (value->empty() || value->starts_with("--")) throw std::invalid_argument(name + " needs a value");
    } else if (name == "--headless") {
      options.headless = true;
    } else if (name == "--help") {
      options.help = true;
    } else {
      throw std::invalid_argument("unknown option: " + name);
    }
  }
  return options;
}

}  // namespace game
