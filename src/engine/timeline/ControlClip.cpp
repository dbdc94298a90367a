/*
 * Shows an object for the length of a clip: either a copy of a template, made when the clip is
 * first entered, or an object of the scene, found and hidden when the play begins.
 */
#include "engine/timeline/ControlClip.h"

#include "engine/timeline/Director.h"

namespace engine {

REGISTER_VARIANT(TimelineClip, ControlClip)

namespace {

class ControlBehaviour : public ClipBehaviour {
 public:
  explicit ControlBehaviour(const ControlClip& clip) : m_clip(clip) {}

  void OnCreate() override {
    if (m_clip.prototype) return;
    m_object = GetDirector().Resolve<SceneObject>(m_clip.object);
    // Must be read before the object is hidden, as OnDestroy puts this state back.
    m_wasActive = m_object && m_object->IsActiveSelf();
    if (m_object) m_object->SetActive(false);
  }
  void OnPlay() override {
    // The copy is kept between entries, so a looping timeline shows the same one again.
    if (!m_object && m_clip.prototype)
      m_object = &m_clip.prototype->Copy(GetDirector().Resolve<Transform>(m_clip.parent));
    if (m_object) m_object->SetActive(true);
  }
  void OnPause() override {
    // Pausing inside the clip leaves the object visible. LocalTime is above Duration only once the
    // head has passed the end.
    if (m_object && LocalTime() > Duration()) m_object->SetActive(false);
  }
  void OnDestroy() override {
    if (!m_object) return;
    if (m_clip.prototype)
      Destroy(m_object);
    else
      m_object->SetActive(m_wasActive);
  }

 private:
  const ControlClip m_clip;
  Ref<SceneObject> m_object;
  bool m_wasActive = false;
};

}  // namespace

std::shared_ptr<ClipBehaviour> ControlClip::MakeBehaviour(Director&) {
  return std::make_shared<ControlBehaviour>(*this);
}

}  // namespace engine
