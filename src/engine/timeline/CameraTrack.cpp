/*
 * Films a timeline's shots by blending them into one framing and laying that over the camera. Each
 * frame the mixer weighs the shots by their behaviours' weights and hands the result to the
 * driver, or releases it when no shot counts. The driver remembers the camera's own framing on the
 * first Show, applies the shown one again late in the frame, and restores its own on Release. That
 * remembered framing is also the sign that the camera is taken over.
 */
#include "engine/timeline/CameraTrack.h"

#include "engine/picture/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/timeline/Director.h"

namespace engine {

REGISTER_CLASS(CameraDriver)
REGISTER_VARIANT(TimelineClip, CameraShot)
REGISTER_VARIANT(TimelineTrack, CameraTrack)

namespace {

using Framing = CameraDriver::Framing;

Framing Between(const Framing& a, const Framing& b, float t) {
  return {Lerp(a.position, b.position, t), Slerp(a.rotation, b.rotation, t),
          Lerp(a.fieldOfView, b.fieldOfView, t)};
}

class CameraMixer : public TrackMixer {
 public:
  explicit CameraMixer(const CameraTrack& track) : m_subject(track.subject), m_clips(track.clips) {}

  void OnFrame(const TrackFrame& frame) override {
    // Looked up anew each frame, and kept so that OnDestroy can give the camera back.
    m_driver = ObjectAs<CameraDriver>(frame.bound);
    if (!m_driver) return;
    const Ref<Object>* bound = frame.director.bindings.Find(m_subject);
    if (const auto* subject = bound ? ObjectAs<Transform>(bound->Get()) : nullptr)
      m_origin = subject->Position();
    const Framing own = m_driver->OwnFraming();
    Framing mixed = own;
    float weights = 0;
    for (size_t i = 0; i < m_clips.size() && i < frame.clips.size(); ++i) {
      const auto* shot = dynamic_cast<const CameraShot*>(m_clips[i].get());
      const float weight = frame.clips[i]->Weight();
      if (!shot || weight <= 0) continue;
      weights += weight;
      // A running average: each shot gets its part of the weights so far. The first has t = 1 and
      // replaces the start value entirely. With weights 0.25 and 0.75 the second then gets 0.75 /
      // 1, so the shots end up mixed 1 to 3.
      mixed = Between(mixed, FramingOf(*shot, frame.time, own), weight / weights);
    }
    if (weights == 0) return m_driver->Release();
    // Weights that add up to less than 1 leave the rest to the camera's own framing. A lone shot
    // with easeIn 0.5 has weight 0.2 after 0.1 seconds, so the view has gone a fifth of the way.
    m_driver->Show(Between(own, mixed, weights));
  }

  void OnDestroy() override {
    if (m_driver) m_driver->Release();
  }

 private:
  Framing FramingOf(const CameraShot& shot, double time, const Framing& own) const {
    const float t =
        InverseLerp(static_cast<float>(shot.start), static_cast<float>(shot.End()), static_cast<float>(time));
    // The move starts and ends gently: a quarter of the time gives 0.0625 * 2.5, about 0.16 of the
    // way, and half the time gives half. Without a target the camera stays at its first place.
    const Vec3 place = Lerp(shot.from, shot.to.value_or(shot.from), t * t * (3 - 2 * t));
    // The direction needs no origin, since both places count from the same subject.
    return {m_origin + place, Quat::LookRotation(shot.lookAt - place),
            shot.fieldOfView > 0 ? shot.fieldOfView : own.fieldOfView};
  }

  std::string m_subject;
  std::vector<std::shared_ptr<TimelineClip>> m_clips;
  Ref<CameraDriver> m_driver;
  Vec3 m_origin;  // stays where the subject was last
};

}  // namespace

CameraDriver::Framing CameraDriver::OwnFraming() const {
  // During shots the transform holds the shown framing, so the remembered one must answer here.
  if (m_own) return *m_own;
  const Camera* camera = GetComponent<Camera>();
  return {GetTransform().Position(), GetTransform().Rotation(), camera ? camera->fieldOfView : 0};
}

void CameraDriver::Show(const Framing& framing) {
  if (!IsActiveAndEnabled()) return;
  // Must come before Apply, which overwrites what is read here. On later calls it just stores the
  // remembered framing again.
  m_own = OwnFraming();
  m_shown = framing;
  Apply(m_shown);
}

void CameraDriver::Release() {
  // Clears the memory as it restores, so a second Release does nothing and OnLateFrame stops
  // applying the shot.
  if (m_own) Apply(*std::exchange(m_own, std::nullopt));
}

// Whoever else moves the camera in this frame doesn't get through.
void CameraDriver::OnLateFrame() {
  if (m_own) Apply(m_shown);
}

void CameraDriver::Apply(const Framing& framing) {
  GetTransform().SetPosition(framing.position);
  GetTransform().SetRotation(framing.rotation);
  if (Camera* camera = GetComponent<Camera>()) camera->fieldOfView = framing.fieldOfView;
}

std::shared_ptr<TrackMixer> CameraTrack::MakeMixer(Director&, Object*) {
  return std::make_shared<CameraMixer>(*this);
}

}  // namespace engine
