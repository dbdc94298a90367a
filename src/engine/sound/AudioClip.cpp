#include "engine/sound/AudioClip.h"

namespace engine {

AudioClip::AudioClip(SoundDescription sound) : m_sound(std::move(sound)), m_length(SoundLength(m_sound)) {}

AudioClip::Samples AudioClip::GetSamples() {
  if (!m_samples)
    m_samples = RunOnWorker<Samples>(
        [sound = m_sound] { return std::make_shared<const std::vector<float>>(Synthesize(sound)); });
  return m_samples->IsDone() ? m_samples->Result() : nullptr;
}

}  // namespace engine
