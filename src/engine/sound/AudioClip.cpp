/*
 * Renders a described sound into packed samples on a worker, once, and hands out null until that
 * is done.
 */
#include "engine/sound/AudioClip.h"

#include "engine/sound/NamedSound.h"

namespace engine {

REGISTER_ASSET_MAKER(AudioClip, [](AssetSource& source) -> std::shared_ptr<Asset> {
  return std::make_shared<AudioClip>(source.IsDescribed() ? source.As<SoundDescription>()
                                                          : SoundFromName(source.Name()));
})

AudioClip::AudioClip(SoundDescription sound) : m_sound(std::move(sound)), m_length(SoundLength(m_sound)) {}

AudioClip::Samples AudioClip::GetSamples() {
  // The worker gets its own copy of the description, so it doesn't need this clip to live on.
  if (!m_samples)
    m_samples = RunOnWorker<Samples>(
        [sound = m_sound] { return std::make_shared<const std::vector<int16_t>>(Pack(Synthesize(sound))); });
  return m_samples->IsDone() ? m_samples->Result() : nullptr;
}

}  // namespace engine
