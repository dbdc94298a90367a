/*
 * Registers both kinds of asset; a clip's replacement is looked up a single time, so replacements
 * don't form chains.
 */
#include "engine/animation/AnimatorGraph.h"

namespace engine {

REGISTER_ASSET(AnimatorGraph)
REGISTER_ASSET(AnimatorOverrides)

bool AnimatorStateInfo::IsEmpty() const { return !clip || clip->IsEmpty(); }

const std::string& AnimatorOverrides::ClipFor(const std::string& name) const {
  const std::string* replaced = replace.Find(name);
  return replaced ? *replaced : name;
}

}  // namespace engine
