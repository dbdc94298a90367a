// Plays a clip. It runs on the unscaled clock, whether there is a sound device or not.
#pragma once

#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"

namespace engine {

class AudioSource : public Component {
 public:
  void OnEnable() override;
  void OnDisable() override;

  // From the play position: goes on after a pause, begins anew after the end. Nothing changes while it plays.
  void Play();
  void Pause();
  void Stop();  // back to the beginning
  // Until the clip's end, or a pause or stop.
  bool IsPlaying() const;

  // Seconds of the clip.
  float PlayPosition() const;
  void SetPlayPosition(float seconds);

  std::shared_ptr<AudioClip> clip;
  bool loop = false;
  bool playOnEnable = true;
  float volume = 1;
  float glide = 0;  // seconds until a change of the volume is heard whole; 0: at once
  float pitch = 1;  // 2 is twice as fast and an octave higher
  FIELDS(AudioSource, clip, loop, playOnEnable, volume, glide, pitch)

 private:
  friend class AudioOutput;
  enum class State { Stopped, Paused, Playing };
  double PositionSinceStart() const;

  State m_state = State::Stopped;
  double m_position = 0;  // when it was last set
  double m_since = 0;     // the time of that
  int m_starts = 0;       // changes whenever the position jumps
};

}  // namespace engine
