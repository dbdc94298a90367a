/*
 * Two mixers that turn a track's clips into the state of one bound object. The animation one
 * samples each clip that has begun into a shared pose and writes that pose once a frame. The
 * activation one only asks whether the play head is inside some clip. Both work from the clips'
 * own times and the frame's time, and not from the weights of the clips' behaviours.
 */
#include "engine/timeline/AnimationTrack.h"

#include "engine/animation/Pose.h"
#include "engine/timeline/Director.h"

namespace engine {

REGISTER_VARIANT(TimelineClip, AnimationTrackClip)
REGISTER_VARIANT(TimelineTrack, AnimationTrack)
REGISTER_VARIANT(TimelineTrack, ActivationTrack)

namespace {

class AnimationMixer : public TrackMixer {
 public:
  explicit AnimationMixer(const AnimationTrack& track) : m_relative(track.relative) {
    for (const auto& source : track.clips)
      if (const auto clip = std::dynamic_pointer_cast<AnimationTrackClip>(source))
        m_clips.push_back(
            {clip, SampledClip(clip->animation, m_properties), static_cast<double>(clip->easeIn)});
    // OnFrame relies on this order, both to stop at the first clip yet to begin and to lay later
    // clips over earlier ones. Being stable, the sort leaves clips with the same start in the
    // track's order.
    std::stable_sort(m_clips.begin(), m_clips.end(),
                     [](const Clip& a, const Clip& b) { return a.source->start < b.source->start; });
    // An overlap lengthens the blend but never shortens it. If one clip ends at 3 and the next
    // starts at 2 with an easeIn of 0.5, the blend takes max(0.5, 3 - 2) = 1 second. Across a gap
    // the difference is negative, so easeIn stands.
    for (size_t i = 1; i < m_clips.size(); ++i)
      m_clips[i].comes = std::max(m_clips[i].comes, m_clips[i - 1].source->End() - m_clips[i].source->start);
  }

  void OnFrame(const TrackFrame& frame) override {
    auto* root = ObjectAs<Transform>(frame.bound);
    if (!root) return;
    // Binding waits for the first frame that has an object, and happens again only when the track
    // gets another one.
    if (m_root.Get() != root) {
      m_root = root;
      m_pose.Bind(*root, m_properties, m_relative);
    }
    m_pose.Begin();
    // Clips that are over are still added, with their last sample. This is what holds the pose in
    // gaps and after the last clip.
    for (const Clip& clip : m_clips) {
      const double since = frame.time - clip.source->start;
      if (since < 0) break;
      // With 1 second to come, a clip 0.25 seconds old gets a share of 0.25. The check also avoids
      // a division by zero for clips that cut in at once.
      const double share = clip.comes > 0 ? std::min(1.0, since / clip.comes) : 1;
      m_pose.AddMixed(nullptr, 0, &clip.sampled, SampleTime(*clip.source, since), static_cast<float>(share));
    }
    m_pose.Write();
  }

 private:
  struct Clip {
    std::shared_ptr<AnimationTrackClip> source;
    SampledClip sampled;
    double comes;  // seconds until only this clip is seen
  };

  // Time inside the clip stops at its duration, so a clip that is over gives the same sample from
  // then on. With duration 3 and speed 2 the time ends at 6, which an animation of length 4 that
  // doesn't loop cuts to 4.
  static float SampleTime(const AnimationTrackClip& clip, double since) {
    const float time = static_cast<float>(std::min(since, clip.duration)) * clip.speed;
    const float length = clip.animation.Length();
    return clip.animation.loop ? Repeat(time, length) : std::min(time, length);
  }

  bool m_relative;
  std::vector<PoseProperty> m_properties;
  std::vector<Clip> m_clips;
  Ref<Transform> m_root;
  Pose m_pose;
};

class ActivationMixer : public TrackMixer {
 public:
  explicit ActivationMixer(const TimelineTrack& track) : m_clips(track.clips) {}
  void OnFrame(const TrackFrame& frame) override {
    auto* object = ObjectAs<SceneObject>(frame.bound);
    if (!object) return;
    // The end doesn't count: a clip from 1 to 3 shows the object at 1 but no longer at 3. Where
    // another clip starts at 3, the object stays active without a break.
    object->SetActive(std::any_of(m_clips.begin(), m_clips.end(), [&](const auto& clip) {
      return clip && frame.time >= clip->start && frame.time < clip->End();
    }));
  }

 private:
  std::vector<std::shared_ptr<TimelineClip>> m_clips;
};

}  // namespace

std::shared_ptr<TrackMixer> AnimationTrack::MakeMixer(Director&, Object*) {
  return std::make_shared<AnimationMixer>(*this);
}

std::shared_ptr<TrackMixer> ActivationTrack::MakeMixer(Director&, Object*) {
  return std::make_shared<ActivationMixer>(*this);
}

}  // namespace engine
