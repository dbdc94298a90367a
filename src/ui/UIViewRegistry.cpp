/*
 * Turns a view's name into the path of its template; a listed path wins over the default one, and
 * either must exist.
 */
#include "ui/UIViewRegistry.h"

#include "engine/assets/Assets.h"

namespace game {

REGISTER_ASSET(UIViewRegistry)

std::string UIViewRegistry::GetPath(std::string_view viewName) const {
  const std::string name(viewName);
  const std::string* listed = viewPathInfos.Find(name);
  const std::string path = listed ? *listed : "Views/" + name;
  if (!Assets::Exists(path)) throw std::out_of_range("[UI] there is no view '" + name + "'");
  return path;
}

}  // namespace game
