// Lists the configuration tables with the addresses of their CSV texts.
#pragma once

#include <string>
#include <vector>

#include "core/TSingletonScriptableObject.h"

namespace game {

struct SubTableInfo {
  std::string name;
  std::string path;
  FIELDS(SubTableInfo, name, path)
};

class CfgTableRegistry : public TSingletonScriptableObject<CfgTableRegistry> {
 public:
  std::vector<SubTableInfo> subTableInfos;
  FIELDS(CfgTableRegistry, subTableInfos)
};

}  // namespace game
