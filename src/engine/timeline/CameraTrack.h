// Lets a timeline film with the main camera. The track is bound to that camera's CameraDriver:
//
//   - class: CameraTrack
//     name: Camera
//     subject: Position
//     clips:
//       - {class: CameraShot, duration: 3, easeIn: 0.5, from: [0, 3, -5], to: [3, 2, -3], lookAt: [0, 1, 0]}
#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Component.h"
#include "engine/timeline/Timeline.h"

namespace engine {

// Stands beside a Camera. It takes the camera over while shots are shown, and gives it back as it was.
class CameraDriver : public Component {
 public:
  struct Framing {
    Vec3 position;
    Quat rotation;
    float fieldOfView = 60;
  };

  // How the camera stood before the first shot.
  Framing OwnFraming() const;
  // Nothing is shown while this component is disabled.
  void Show(const Framing& framing);
  void Release();

  void OnLateFrame() override;
  void OnDisable() override { Release(); }

 private:
  void Apply(const Framing& framing);

  std::optional<Framing> m_own;
  Framing m_shown;
};

class CameraShot : public TimelineClip {
 public:
  Vec3 from;               // where the camera stands; all places count from the track's subject
  std::optional<Vec3> to;  // where it has moved by the shot's end
  Vec3 lookAt;
  float fieldOfView = 0;  // 0: the camera's own
  FIELDS_EXTENDING(CameraShot, TimelineClip, from, to, lookAt, fieldOfView)
};

class CameraTrack : public TimelineTrack {
 public:
  std::string subject;  // a track whose bound object is filmed; without one, places are those of the world
  FIELDS_EXTENDING(CameraTrack, TimelineTrack, subject)

  std::shared_ptr<TrackMixer> MakeMixer(Director& director, Object* bound) override;
};

}  // namespace engine
