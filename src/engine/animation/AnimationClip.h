// How an object moves: values over time for properties of its nodes, and operations to call on the way.
#pragma once

#include <string>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/base/Reflection.h"

namespace engine {

// From one key to the next: softly, evenly, or with a jump at the next key.
enum class Ease { Smooth, Linear, Step };
ENUM_NAMES(Ease, Smooth, Linear, Step)

// The values of one property of one node.
struct AnimationChannel {
  std::string node;  // its path below the animated object; empty: the object itself
  // "position", "rotation" (degrees) and "scale" are relative to the parent; "active" switches the node;
  // anything else is a component's field, such as "ShapeRenderer.color" or "ShapeRenderer.color.a".
  std::string property;
  Ease ease = Ease::Smooth;
  // Each key is its time and then the value. One number is enough for a scale that is the same in all
  // directions.
  std::vector<std::vector<float>> keys;
  FIELDS(AnimationChannel, node, property, ease, keys)
};

// Calls an operation of the animated object's components, see Operations.h.
struct AnimationEvent {
  float time = 0;
  std::string call;
  std::string argument;
  FIELDS(AnimationEvent, time, call, argument)
};

struct AnimationClip {
  float length = 0;  // in seconds; 0: up to the last key, or 1 without keys
  bool loop = false;
  std::vector<AnimationChannel> channels;
  std::vector<AnimationEvent> events;
  FIELDS(AnimationClip, length, loop, channels, events)

  float Length() const;
  // It moves nothing: a placeholder.
  bool IsEmpty() const { return channels.empty(); }
};

}  // namespace engine
