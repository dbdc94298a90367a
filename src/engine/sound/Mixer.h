// Adds up all that is to be heard.
#pragma once

#include <cstdint>
#include <memory>
#include <mutex>
#include <span>
#include <vector>

namespace engine {

struct PlayingSound {
  int source = 0, start = 0;                            // tell it from all others
  std::shared_ptr<const std::vector<int16_t>> samples;  // packed
  double position = 0;                                  // in samples, where it begins
  float pitch = 1;
  bool loop = false;
  float volume = 1;
  float glide = 0;  // seconds until a change of the volume is heard whole; 0: at once
};

class Mixer {
 public:
  // What is to be heard from now on. Sounds that are heard already go on where they are; those that aren't in
  // the list any more fade out at once.
  void Update(const std::vector<PlayingSound>& sounds);
  // Writes the next moments, left and right by turns, which are the same, -1..1. Any thread.
  void Mix(std::span<float> output);

 private:
  struct Voice {
    PlayingSound sound;
    float volume;  // as heard, on the way to the sound's
    bool wanted = true;
    bool ended = false;
  };
  void Mix(Voice& voice, std::span<float> output);

  std::mutex m_mutex;
  std::vector<Voice> m_voices;
};

}  // namespace engine
