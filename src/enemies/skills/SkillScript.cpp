/*
 * Builds a clip by chained calls on a temporary, which each call changes and hands on.
 */
#include "enemies/skills/SkillScript.h"

#include "engine/base/Math.h"

namespace game {

SkillClip&& SkillClip::At(float progress, std::function<void()> callback) && {
  progress = Clamp01(progress);
  // Goes behind events of the same time, so those keep the order of their calls: 0.4 added to 0.2,
  // 0.4, 0.8 lands at index 2.
  skillEvent.insert(std::ranges::upper_bound(skillEvent, progress, {}, &SkillEvent::Time),
                    {progress, std::move(callback)});
  return std::move(*this);
}

SkillClip&& SkillClip::EachStep(std::function<void(float)> func) && {
  Func = std::move(func);
  return std::move(*this);
}

}  // namespace game
