// Lists the configuration tables with the addresses of their CSV texts: Tables/NAME.csv, unless data give
// another one.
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

  void OnLoad() override;
};

}  // namespace game
