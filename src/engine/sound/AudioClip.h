// A sound that audio sources play.
#pragma once

#include <optional>

#include "engine/assets/Asset.h"
#include "engine/scene/Task.h"
#include "engine/sound/Synthesis.h"

namespace engine {

class AudioClip : public Asset {
 public:
  explicit AudioClip(SoundDescription sound);

  float Length() const { return m_length; }  // in seconds

  // None until they have been made, which the first call begins beside the frames. Without a sound device
  // nobody asks.
  using Samples = std::shared_ptr<const std::vector<int16_t>>;
  Samples GetSamples();

 private:
  SoundDescription m_sound;
  float m_length;
  std::optional<Task<Samples>> m_samples;
};

}  // namespace engine
