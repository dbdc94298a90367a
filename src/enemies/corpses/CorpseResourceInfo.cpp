#include "enemies/corpses/CorpseResourceInfo.h"

namespace game {

REGISTER_ASSET(CorpseResourceInfo)

const std::vector<KeyInfo>* CorpseResourceInfo::GetKeys(std::string_view name) const {
  for (const GroupInfo& group : m_groupInfos)
    if (group.Name == name) return &group.Keys;
  return nullptr;
}

}  // namespace game
