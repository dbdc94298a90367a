// Where the templates of views lie: "ShopPanelV2" is Views/ShopPanelV2, unless it is listed with another one.
#pragma once

#include <string>
#include <string_view>

#include "core/TSingletonScriptableObject.h"
#include "engine/base/OrderedMap.h"

namespace game {

class UIViewRegistry : public TSingletonScriptableObject<UIViewRegistry> {
 public:
  OrderedMap<std::string, std::string> viewPathInfos;
  FIELDS(UIViewRegistry, viewPathInfos)

  // Throws std::out_of_range for a view that has no template.
  std::string GetPath(std::string_view viewName) const;
};

}  // namespace game
