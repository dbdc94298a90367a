// The asset that lists the pieces of each kind of unit.
#pragma once

#include <string>
#include <vector>

#include "core/Game.h"
#include "engine/assets/Asset.h"

namespace game {

struct KeyInfo {
  std::string Key;  // the address of a piece's template
  int Index = 0;    // its stage, from 0
  FIELDS(KeyInfo, Key, Index)
};

struct GroupInfo {
  std::string Name;  // of the unit's template, without folder and ending
  std::vector<KeyInfo> Keys;
  FIELDS(GroupInfo, Name, Keys)
};

class CorpseResourceInfo : public Asset {
 public:
  // None when it has no such group.
  const std::vector<KeyInfo>* GetKeys(std::string_view name) const;

  std::vector<GroupInfo> m_groupInfos;
  FIELDS(CorpseResourceInfo, m_groupInfos)

  // Adds the pack and the hat of each kind.
  void OnLoad() override;
};

}  // namespace game
