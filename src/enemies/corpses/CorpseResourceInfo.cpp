/*
 * Completes the piece keys of each unit kind on load: a group named "Ogre" gains
 * "Enemies/Ogre.pack" for stage 1 and "Enemies/Ogre.hat" for stage 2.
 */
#include "enemies/corpses/CorpseResourceInfo.h"

namespace game {

REGISTER_ASSET(CorpseResourceInfo)

void CorpseResourceInfo::OnLoad() {
  for (GroupInfo& group : m_groupInfos) {
    group.Keys.push_back({"Enemies/" + group.Name + ".pack", 0});
    group.Keys.push_back({"Enemies/" + group.Name + ".hat", 1});
  }
}

const std::vector<KeyInfo>* CorpseResourceInfo::GetKeys(std::string_view name) const {
  for (const GroupInfo& group : m_groupInfos)
    if (group.Name == name) return &group.Keys;
  return nullptr;
}

}  // namespace game
