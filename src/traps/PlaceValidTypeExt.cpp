/*
 * Maps a placement result to a text key, relying on the enum's order for the range.
 */
#include "traps/PlaceValidTypeExt.h"

namespace game {

std::string PlaceValidTypeExt::ToErrorStringKey(PlaceValidType type) {
  if (type <= PlaceValidType::Success || type > PlaceValidType::NotAtArrow) return "";
  return type == PlaceValidType::InvalidWall ? "CanntOnDecorativeWall" : ToText(type);
}

}  // namespace game
