// What clips do to a tree of nodes: they are sampled, mixed and written to the nodes' properties.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/scene/Transform.h"

namespace engine {

// A position, scale, rotation, colour, or any number.
using PoseValue = std::array<float, 4>;

struct PoseProperty {
  std::string node, property;
  bool IsRotation() const { return property == "rotation"; }
  friend bool operator==(const PoseProperty&, const PoseProperty&) = default;
};

// A clip made ready to be played often. Several clips share one list of properties, which it adds to.
class SampledClip {
 public:
  SampledClip(const AnimationClip& clip, std::vector<PoseProperty>& properties);

 private:
  friend class Pose;
  struct Key {
    float time;
    PoseValue value;          // rotations in degrees
    std::vector<Quat> turns;  // of a rotation: from here to the next key, in small even steps
    Quat TurnAt(float share) const;
  };
  struct Channel {
    size_t property;
    bool isRotation;
    Ease ease;
    std::vector<Key> keys;
    PoseValue At(float time) const;
    void SampleTurns();
  };
  std::vector<Channel> m_channels;
};

class Pose {
 public:
  // Finds the properties below the root and remembers how they look now. Ones that aren't there are left out.
  // relative: places and turns of the root itself count from its present ones.
  void Bind(Transform& root, const std::vector<PoseProperty>& properties, bool relative = false);

  // Begin, then one Add for each layer, then Write. What no layer touches goes back to its first look.
  void Begin();
  void Add(const SampledClip& clip, float time) { Overlay(clip, time, m_values); }
  // Part of the way from one clip to another. Without a clip, that end is what lies below the layer.
  void AddMixed(const SampledClip* from, float fromTime, const SampledClip* to, float toTime, float share);
  void Write();

 private:
  // Where a value goes.
  struct Target {
    enum class Kind { Position, Rotation, Scale, Active, Field, None } kind = Kind::None;
    Ref<Component> component;        // the transform, or the one with the field
    void* field = nullptr;           // in the component
    const TypeInfo* type = nullptr;  // of the field
    PoseValue Read() const;
    void Write(const PoseValue& value) const;
  };
  struct Slot {
    Target target;
    PoseValue first{};     // its look when it was found
    bool touched = false;  // by this frame's clips
    bool moved = false;    // it may differ from its first look
    bool relative = false;
  };
  static Target Find(Transform& root, const PoseProperty& property);
  void Overlay(const SampledClip& clip, float time, std::vector<PoseValue>& values);

  PoseValue FromOrigin(const Slot& slot, const PoseValue& value) const;

  std::vector<Slot> m_slots;
  Vec3 m_originPosition;  // for what is relative
  Quat m_originRotation;
  std::vector<PoseValue> m_values, m_others;
};

}  // namespace engine
