/*
 * Gives a length above zero even without keys, and finds the last key whatever their order.
 */
#include "engine/animation/AnimationClip.h"

namespace engine {

float AnimationClip::Length() const {
  if (length > 0) return length;
  float last = 0;
  for (const AnimationChannel& channel : channels)
    for (const auto& key : channel.keys)
      if (!key.empty()) last = std::max(last, key[0]);
  return last > 0 ? last : 1;
}

}  // namespace engine
