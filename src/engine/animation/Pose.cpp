/*
 * Turns clips into sampled channels and plays them on a tree of nodes. One list of properties ties
 * it together: a channel's index, the slot made by Bind and the value in a pose all mean the same
 * entry. So Bind needs the list after the clips to be played have added to it. In each frame Begin
 * lays down the first looks, the layers overwrite or mix values above them, and only Write touches
 * the nodes.
 */
#include "engine/animation/Pose.h"

#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

PoseValue ToValue(Vec3 v) { return {v.x, v.y, v.z, 0}; }
PoseValue ToValue(Quat q) { return {q.x, q.y, q.z, q.w}; }
Vec3 ToVec3(const PoseValue& v) { return {v[0], v[1], v[2]}; }
Quat ToQuat(const PoseValue& v) { return {v[0], v[1], v[2], v[3]}; }

PoseValue Mix(const PoseValue& a, const PoseValue& b, float t) {
  PoseValue mixed;
  for (size_t i = 0; i < mixed.size(); ++i) mixed[i] = a[i] + (b[i] - a[i]) * t;
  return mixed;
}

// Step stays at the earlier key until the next one is reached. The smooth curve starts and ends
// flat: 0.25 becomes 0.15625.
float Eased(Ease ease, float t) {
  if (ease == Ease::Step) return 0;
  return ease == Ease::Linear ? t : t * t * (3 - 2 * t);
}

// How many numbers a field of this type takes; 0 when clips can't write it.
size_t CountNumbers(const TypeInfo& type) {
  switch (type.kind) {
    case TypeKind::Bool:
    case TypeKind::Int:
    case TypeKind::Float:
      return 1;
    case TypeKind::Record:
      // Read and Write copy a record as a plain row of floats, so one field of another type, or a
      // fifth float, rules it out.
      for (const FieldInfo& field : type.fields)
        if (field.type().kind != TypeKind::Float) return 0;
      return type.fields.size() <= std::tuple_size_v<PoseValue> ? type.fields.size() : 0;
    default:
      return 0;
  }
}

}  // namespace

SampledClip::SampledClip(const AnimationClip& clip, std::vector<PoseProperty>& properties) {
  for (const AnimationChannel& source : clip.channels) {
    if (source.keys.empty()) continue;
    const PoseProperty property{source.node, source.property};
    const auto known = std::find(properties.begin(), properties.end(), property);
    Channel& channel = m_channels.emplace_back();
    // For a new property this is the list's size, which is the place that push_back gives it
    // below.
    channel.property = static_cast<size_t>(known - properties.begin());
    channel.isRotation = property.IsRotation();
    channel.ease = source.ease;
    if (known == properties.end()) properties.push_back(property);
    for (const auto& numbers : source.keys) {
      // The time comes first, then the value: 0.5, 10, 20 is a key at 0.5 with 10, 20, 0, 0.
      // Numbers after the fourth value are dropped.
      if (numbers.empty()) continue;
      Key& key = channel.keys.emplace_back(Key{numbers[0], {}});
      std::copy_n(numbers.begin() + 1, std::min(numbers.size() - 1, key.value.size()), key.value.begin());
      // A single number scales all three axes alike.
      if (source.property == "scale" && numbers.size() == 2) key.value[1] = key.value[2] = key.value[0];
    }
    if (channel.isRotation) channel.SampleTurns();
    // At reads the first key unasked, so a channel without keys must not stay.
    if (channel.keys.empty()) m_channels.pop_back();
  }
}

// Working them out takes longer than all else that the figures of a crowd do.
void SampledClip::Channel::SampleTurns() {
  constexpr float kStep = 3;  // degrees
  for (size_t i = 0; i < keys.size(); ++i) {
    const Vec3 from = ToVec3(keys[i].value);
    const Vec3 way = i + 1 < keys.size() ? ToVec3(keys[i + 1].value) - from : Vec3();
    // A way of 90 degrees takes 31 steps and so 32 turns. The added 1 avoids dividing by 0 when
    // the angles don't change, and gives each key the two turns that TurnAt needs. Because the
    // angles are interpolated, going from 0 to 360 is a full turn and not a standstill.
    const float steps = std::ceil(way.Length() / kStep) + 1;
    for (float step = 0; step <= steps; ++step)
      keys[i].turns.push_back(Quat::Euler(from + way * (step / steps)));
  }
}

Quat SampledClip::Key::TurnAt(float share) const {
  const float place = share * static_cast<float>(turns.size() - 1);
  // With 32 turns a share of 0.5 is place 15.5, halfway between turns 15 and 16. At 1 the place is
  // 31, and the limit of 30 keeps the next turn inside the array.
  const size_t step = std::min(static_cast<size_t>(place), turns.size() - 2);
  const PoseValue a = ToValue(turns[step]), b = ToValue(turns[step + 1]);
  // Neighbouring turns are close enough for a plain mix, but its length must be brought back to 1.
  return ToQuat(Mix(a, b, place - static_cast<float>(step))).Normalized();
}

// Keys must be in order of time. Before the first key and after the last, both ends are the same
// key and its value holds. Between keys at 0 and 2, time 0.5 gives a share of 0.25 before easing.
// Of keys with equal times the last one counts.
PoseValue SampledClip::Channel::At(float time) const {
  size_t next = 0;
  while (next < keys.size() && keys[next].time <= time) ++next;
  const Key& a = keys[next == 0 ? 0 : next - 1];
  const Key& b = keys[std::min(next, keys.size() - 1)];
  const float share = a.time < b.time ? Eased(ease, (time - a.time) / (b.time - a.time)) : 0;
  return isRotation ? ToValue(a.TurnAt(share)) : Mix(a.value, b.value, share);
}

void Pose::Bind(Transform& root, const std::vector<PoseProperty>& properties, bool relative) {
  m_slots.clear();
  m_originPosition = root.LocalPosition();
  m_originRotation = root.LocalRotation();
  for (const PoseProperty& property : properties) {
    // A property that isn't found gets a slot too, or the indexes of those after it would no
    // longer fit the channels.
    Slot& slot = m_slots.emplace_back();
    slot.target = Find(root, property);
    if (slot.target.kind == Target::Kind::None)
      Log::Warning("'{0}{1}{2}' has no '{3}' that a clip could change", root.Owner().Name(),
                   property.node.empty() ? "" : "/", property.node, property.property);
    slot.first = slot.target.Read();
    const auto kind = slot.target.kind;
    slot.relative = relative && property.node.empty() &&
                    (kind == Target::Kind::Position || kind == Target::Kind::Rotation);
    // The first look of a relative slot is no offset and no turn, which FromOrigin makes into the
    // place and rotation that the root had in Bind.
    if (slot.relative) slot.first = kind == Target::Kind::Position ? ToValue(Vec3()) : ToValue(Quat());
  }
}

PoseValue Pose::FromOrigin(const Slot& slot, const PoseValue& value) const {
  if (slot.target.kind == Target::Kind::Rotation) return ToValue(m_originRotation * ToQuat(value));
  // The offset turns with the origin: from (10, 0, 0), turned by 180 degrees about y, a clip's (0,
  // 0, 1) leads to (10, 0, -1).
  return ToValue(m_originPosition + m_originRotation * ToVec3(value));
}

Pose::Target Pose::Find(Transform& root, const PoseProperty& property) {
  // The kind is None until everything has been found, so each early return gives a target that
  // Write passes over.
  Target target;
  Transform* node = root.Find(property.node);
  if (!node) return target;
  target.component = node;
  using Kind = Target::Kind;
  if (property.property == "position") return target.kind = Kind::Position, target;
  if (property.property == "rotation") return target.kind = Kind::Rotation, target;
  if (property.property == "scale") return target.kind = Kind::Scale, target;
  if (property.property == "active") return target.kind = Kind::Active, target;

  // "Light.color.r" means the component Light, its field color and in that the field r. Each round
  // of the loop below goes one field deeper, moving place and type together.
  const std::string_view path = property.property;
  size_t dot = path.find('.');
  const std::string_view className = path.substr(0, dot);
  for (Component* component : node->Owner().Components()) {
    const ClassInfo& info = component->Class();
    if (!info.type || (info.shortName != className && info.fullName != className)) continue;
    // Fields lie in the object of the component's own class, which begins where dynamic_cast says.
    void* place = dynamic_cast<void*>(component);
    const TypeInfo* type = &info.type();
    while (dot != std::string_view::npos) {
      const size_t end = path.find('.', dot + 1);
      const FieldInfo* field = type->FindField(path.substr(dot + 1, end - dot - 1));
      // The search ends with the first component of that class; a second one isn't tried.
      if (!field) return target;
      place = field->In(place);
      type = &field->type();
      dot = end;
    }
    if (CountNumbers(*type) == 0) return target;
    target.kind = Kind::Field;
    target.component = component;
    target.field = place;
    target.type = type;
    return target;
  }
  return target;
}

PoseValue Pose::Target::Read() const {
  PoseValue value{};
  if (kind == Kind::None) return value;
  // Only the transform kinds may use this; a field's component can be of another class.
  const auto* transform = static_cast<const Transform*>(component.Get());
  switch (kind) {
    case Kind::Position:
      return ToValue(transform->LocalPosition());
    case Kind::Rotation:
      return ToValue(transform->LocalRotation());
    case Kind::Scale:
      return ToValue(transform->LocalScale());
    case Kind::Active:
      return {transform->Owner().IsActiveSelf() ? 1.0f : 0.0f};
    default:
      if (type->kind == TypeKind::Bool || type->kind == TypeKind::Int)
        value[0] = static_cast<float>(type->ReadInt(field));
      else
        std::copy_n(static_cast<const float*>(field), CountNumbers(*type), value.begin());
      return value;
  }
}

void Pose::Target::Write(const PoseValue& value) const {
  Component* living = component.Get();
  // With the component gone, the field's address would be invalid as well.
  if (!living) return;
  auto* transform = static_cast<Transform*>(living);
  switch (kind) {
    case Kind::Position:
      return transform->SetLocalPosition(ToVec3(value));
    case Kind::Rotation:
      return transform->SetLocalRotation(ToQuat(value));
    case Kind::Scale:
      return transform->SetLocalScale(ToVec3(value));
    case Kind::Active:
      // A cross-fade gives values between 0 and 1, so the node switches halfway: 0.4 is off, 0.5
      // is on.
      return transform->Owner().SetActive(value[0] >= 0.5f);
    case Kind::None:
      return;
    case Kind::Field:
      if (type->kind == TypeKind::Bool)
        type->WriteInt(field, value[0] >= 0.5f);
      else if (type->kind == TypeKind::Int)
        type->WriteInt(field, RoundToInt(value[0]));
      else
        std::copy_n(value.begin(), CountNumbers(*type), static_cast<float*>(field));
      // The field was written directly in memory, so the component has to be told.
      living->OnFieldsWritten();
  }
}

void Pose::Begin() {
  m_values.resize(m_slots.size());
  for (size_t i = 0; i < m_slots.size(); ++i) {
    // Starting from the first look brings back what no clip touches, and gives a fade something to
    // start from.
    m_values[i] = m_slots[i].first;
    m_slots[i].touched = false;
  }
}

void Pose::Overlay(const SampledClip& clip, float time, std::vector<PoseValue>& values) {
  for (const SampledClip::Channel& channel : clip.m_channels) {
    // Replaces what earlier layers put there, without mixing. The index is only valid if the slots
    // were bound to the list that this clip added to.
    values[channel.property] = channel.At(time);
    m_slots[channel.property].touched = true;
  }
}

void Pose::AddMixed(const SampledClip* from, float fromTime, const SampledClip* to, float toTime,
                    float share) {
  // Copied before either clip is laid on, so both ends start from the layers below. If those give
  // 0, from gives 4 and there is no to, a share of 0.25 results in 3.
  m_others = m_values;
  if (from) Overlay(*from, fromTime, m_values);
  if (to) Overlay(*to, toTime, m_others);
  for (size_t i = 0; i < m_slots.size(); ++i) {
    // This lets through slots that only earlier layers touched; their two ends are equal, so
    // mixing leaves them as they are.
    if (!m_slots[i].touched) continue;
    if (m_slots[i].target.kind == Target::Kind::Rotation)
      m_values[i] = ToValue(Slerp(ToQuat(m_values[i]), ToQuat(m_others[i]), share));
    else
      m_values[i] = Mix(m_values[i], m_others[i], share);
  }
}

void Pose::Write() {
  for (size_t i = 0; i < m_slots.size(); ++i) {
    Slot& slot = m_slots[i];
    // A slot that was touched in the last frame but not in this one is written once more, with its
    // first look. After that it is left alone, and other code can change the property without
    // being overwritten.
    if (!slot.touched && !slot.moved) continue;
    slot.moved = slot.touched;
    // The origin is applied last, so layers mix plain offsets.
    slot.target.Write(slot.relative ? FromOrigin(slot, m_values[i]) : m_values[i]);
  }
}

}  // namespace engine
