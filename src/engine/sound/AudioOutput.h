// The sound device. Without one, sources run on the clock all the same.
#pragma once

#include <vector>

namespace engine {

class AudioClip;
class AudioSource;
struct PlayingSound;

class AudioOutput {
 public:
  // False when there is no device; the log tells why.
  static bool Open();
  static void Close();

  // Of everything.
  static float Volume();
  static void SetVolume(float volume);

  // Whether the clip would be heard from its beginning now. If not, its samples are being made from here on.
  static bool IsReady(AudioClip& clip);
  // What the device's mixer is told in this frame. Clips whose samples aren't made yet are missing.
  static std::vector<PlayingSound> Heard();

 private:
  friend class AudioSource;
  static void Add(AudioSource& source);  // has begun to play
  static void Update();
  static const bool kPhase;
};

}  // namespace engine
