// Clips that move, place and bring in objects. Fields that name objects are names in the director's
// references.
#include "engine/assets/ObjectTemplate.h"
#include "engine/scene/BezierSpline.h"
#include "story/timelines/PlayableBehaviourBase.h"
#include "story/timelines/TimelineManager.h"

namespace game {

// Moves what its track is bound to along a spline.
struct BezierMoveAsset : TimelineClip {
  std::string Bezier;
  bool IsControlForward = true;
  // The type is written with engine:: because the field has the same name.
  engine::Curve Curve =
      engine::Curve::Linear(0, 0, 1, 1);  // the place on the spline over the clip's progress
  FIELDS_EXTENDING(BezierMoveAsset, TimelineClip, Bezier, IsControlForward, Curve)
  std::shared_ptr<ClipBehaviour> MakeBehaviour(Director& director) override;
};

// Doesn't move anything itself: it gives its place and spline to the mixer, which alone writes to
// the transform, so that overlapping clips can be blended.
class BezierMoveBehaviour : public ClipBehaviour {
 public:
  BezierMoveBehaviour(const BezierMoveAsset& asset, Director& director)
      : Asset(asset), bezier(director.Resolve<BezierSpline>(asset.Bezier)) {}
  // With the straight curve, a clip of 4 seconds is at 0.25 of the spline after 1 second. Another
  // curve can make it start slowly or run backwards.
  float Place() const { return Asset.Curve.Evaluate(static_cast<float>(LocalTime() / Duration())); }

  const BezierMoveAsset& Asset;
  Ref<BezierSpline> bezier;
};
CLIP_BEHAVIOUR(BezierMoveAsset, BezierMoveBehaviour)

class BezierMoveMixerBehaviour : public TrackMixer {
 public:
  void OnFrame(const TrackFrame& frame) override {
    auto* transform = ObjectAs<Transform>(frame.bound);
    if (!transform) return;
    // The blend begins at the present pose, so a clip of low weight draws the object just part of
    // the way from where it is, and without clips it stays.
    Vec3 position = transform->Position(), forward = transform->Forward();
    bool isTurned = true;
    for (const auto& behaviour : frame.clips) {
      const auto* clip = dynamic_cast<const BezierMoveBehaviour*>(behaviour.get());
      if (!clip || !clip->bezier || clip->Weight() <= 0) continue;
      // Clips are laid over each other in their order: one with weight 1 hides those before it,
      // one with 0.5 goes halfway from their result to its own point.
      position = Lerp(position, clip->bezier->Point(clip->Place()), clip->Weight());
      forward = Lerp(forward, clip->bezier->Tangent(clip->Place()), clip->Weight());
      // One contributing clip without IsControlForward is enough to leave the direction alone in
      // this frame, even if the others would turn the object.
      isTurned &= clip->Asset.IsControlForward;
    }
    transform->SetPosition(position);
    if (isTurned && forward != transform->Forward()) transform->SetForward(forward);
  }
};

class BezierMoveTrack : public TimelineTrack {
 public:
  std::shared_ptr<TrackMixer> MakeMixer(Director&, Object*) override {
    return std::make_shared<BezierMoveMixerBehaviour>();
  }
};
REGISTER_VARIANT(TimelineTrack, BezierMoveTrack)

// Brings one object into the pose of another, which may be moving.
struct TransformMoveAsset : TimelineClip {
  std::string Self, Target;
  FIELDS_EXTENDING(TransformMoveAsset, TimelineClip, Self, Target)
  std::shared_ptr<ClipBehaviour> MakeBehaviour(Director& director) override;
};

class TransformMoveBehaviour : public PlayableBehaviourBase {
 public:
  TransformMoveBehaviour(const TransformMoveAsset& asset, Director& director)
      : Self(director.Resolve<Transform>(asset.Self)), Target(director.Resolve<Transform>(asset.Target)) {}

 private:
  void OnClipStart() override {
    if (!Self) return;
    // The pose at the beginning is kept, because Show blends from it each time and not from
    // wherever the object has got to.
    m_startPos = Self->Position();
    m_startRot = Self->Rotation();
  }
  void OnPlaying(Object*) override { Show(GetProgress()); }
  // The last frame may fall short of the clip's end; this brings the object fully into the
  // target's pose.
  void OnClipEnd() override { Show(1); }
  void Show(float progress) {
    if (!Self || !Target) return;
    // The target is read anew on each call, so one that moves is still reached. From x = 2 towards
    // a target at 10, a progress of 0.25 gives 4; if the target is at 14 by then, it gives 5.
    Self->SetPositionAndRotation(Lerp(m_startPos, Target->Position(), progress),
                                 Slerp(m_startRot, Target->Rotation(), Clamp01(progress)));
  }

  Ref<Transform> Self, Target;
  Vec3 m_startPos;
  Quat m_startRot;
};
CLIP_BEHAVIOUR(TransformMoveAsset, TransformMoveBehaviour)

// Carries one object along with another.
struct FollowAsset : TimelineClip {
  std::string Child, Parent;
  bool IsOffset = true;  // at the distance that it has when the clip begins
  bool IsRotation = true;
  FIELDS_EXTENDING(FollowAsset, TimelineClip, Child, Parent, IsOffset, IsRotation)
  std::shared_ptr<ClipBehaviour> MakeBehaviour(Director& director) override;
};

class FollowBehaviour : public ClipBehaviour {
 public:
  FollowBehaviour(const FollowAsset& asset, Director& director)
      : m_asset(asset),
        Child(director.Resolve<Transform>(asset.Child)),
        Parent(director.Resolve<Transform>(asset.Parent)) {}

  void OnPlay() override {
    // Taken once, when the clip begins to play, from both places in the world. Without IsOffset it
    // isn't set.
    if (Child && Parent && m_asset.IsOffset) m_offset = Parent->Position() - Child->Position();
  }
  void OnFrame(Object*) override {
    if (!Child || !Parent) return;
    // With the parent at x = 10 and the child at 7 the offset is 3, so when the parent gets to 15
    // the child is at 12. The offset keeps to the axes of the world: a parent that turns on the
    // spot doesn't swing the child around itself.
    Child->SetPosition(Parent->Position() - m_offset);
    if (m_asset.IsRotation) Child->SetRotation(Parent->Rotation());
  }

 private:
  const FollowAsset& m_asset;
  Ref<Transform> Child, Parent;
  Vec3 m_offset;
};
CLIP_BEHAVIOUR(FollowAsset, FollowBehaviour)

// Holds an object at a place relative to its parent.
struct SetPositionAsset : TimelineClip {
  // A name in the references, like the other strings; within this struct it hides the type
  // Transform.
  std::string Transform;
  Vec3 Position;
  FIELDS_EXTENDING(SetPositionAsset, TimelineClip, Transform, Position)
  std::shared_ptr<ClipBehaviour> MakeBehaviour(Director& director) override;
};

class SetPositionBehaviour : public ClipBehaviour {
 public:
  SetPositionBehaviour(const SetPositionAsset& asset, Director& director)
      : m_transform(director.Resolve<Transform>(asset.Transform)), Position(asset.Position) {}
  void OnFrame(Object*) override {
    // Set again in each frame, so the object keeps this place within its parent and still goes
    // along when the parent moves.
    if (m_transform) m_transform->SetLocalPosition(Position);
  }

 private:
  Ref<Transform> m_transform;
  Vec3 Position;
};
CLIP_BEHAVIOUR(SetPositionAsset, SetPositionBehaviour)

// Brings in a copy of a template for as long as it plays, for another track to act on.
struct TrackBindingAsset : TimelineClip {
  enum class ComponentType { Gameobject, Animator };
  std::shared_ptr<ObjectTemplate> prototype;
  Vec3 PositionOffset;
  std::string Parent;
  bool IsOverrideTransform = false;  // the next three in place of the template's
  Vec3 Position, Rotate, Scale = Vec3::One();
  std::string TrackName;
  ComponentType Component = ComponentType::Gameobject;  // what of the copy is bound
  FIELDS_EXTENDING(TrackBindingAsset, TimelineClip, prototype, PositionOffset, Parent, IsOverrideTransform,
                   Position, Rotate, Scale, TrackName, Component)
  std::shared_ptr<ClipBehaviour> MakeBehaviour(Director& director) override;
};
ENUM_NAMES(TrackBindingAsset::ComponentType, Gameobject, Animator)

class TrackBindingBehaviour : public PlayableBehaviourBase {
 public:
  TrackBindingBehaviour(const TrackBindingAsset& asset, Director& director)
      : m_asset(asset), Parent(director.Resolve<Transform>(asset.Parent)) {}

 private:
  void OnClipStart() override {
    // Without a track to bind it to, the copy would serve nothing, so none is made.
    if (!m_asset.prototype || m_asset.TrackName.empty()) return;
    m_ob = &m_asset.prototype->Copy(Parent);
    Transform& place = m_ob->GetTransform();
    if (m_asset.IsOverrideTransform) {
      place.SetLocalPosition(m_asset.Position);
      place.SetLocalEulerAngles(m_asset.Rotate);
      place.SetLocalScale(m_asset.Scale);
    }
    // The offset is added to either place, the template's or the override's: Position (1, 0, 0)
    // and an offset of (0, 2, 0) give (1, 2, 0). It has to follow the override, which would
    // otherwise wipe it out.
    place.SetLocalPosition(place.LocalPosition() + m_asset.PositionOffset);
    Object* bound = m_ob.Get();
    // The track gets the kind of object that it works on: the Animator of the copy, or else the
    // copy itself.
    if (m_asset.Component == TrackBindingAsset::ComponentType::Animator) bound = m_ob->Get<Animator>();
    // The binding can't be stored in the timeline beforehand, because the copy comes into being
    // just now.
    TimelineManager::SetBinding(GetDirector(), m_asset.TrackName, bound);
  }
  // The copy belongs to this behaviour and goes with the clip. The reference is emptied in the
  // same step, so the next start begins without one.
  void OnClipEnd() override { Destroy(std::exchange(m_ob, nullptr).Get()); }

  const TrackBindingAsset& m_asset;
  Ref<Transform> Parent;
  Ref<SceneObject> m_ob;
};
CLIP_BEHAVIOUR(TrackBindingAsset, TrackBindingBehaviour)

}  // namespace game
