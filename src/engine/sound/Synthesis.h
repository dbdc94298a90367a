// Sounds made from short descriptions:
//
//   tones:
//     - {wave: Mallet, pitch: 880, length: 0.1}
//     - {wave: Noise, pitch: 3000, endPitch: 800, length: 0.2, volume: 0.3}
//
// and tunes from notes:
//
//   beat: 0.4
//   seamless: true
//   tones:
//     - {wave: Flute, notes: "C5 E5 G5:2 | A5 - C4+E4+G4:2", repeat: 2}
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Reflection.h"

namespace engine {

// Bell, Mallet and Pluck fade by themselves. Noise is a rush of air around its pitch.
enum class Wave { Sine, Flute, Reed, Brass, Bell, Mallet, Pluck, Noise };
ENUM_NAMES(Wave, Sine, Flute, Reed, Brass, Bell, Mallet, Pluck, Noise)

struct Tone {
  Wave wave = Wave::Sine;
  float pitch = 440;   // in Hz
  float endPitch = 0;  // where it glides to; 0: it stays
  float vibrato = 0;   // in semitones
  float volume = 1;    // beside the sound's other tones
  float at = 0;        // seconds after the sound's beginning
  float length = 0.2f;
  float attack = 0.005f;  // seconds until it is at its loudest
  float decay = 0;        // seconds until it has faded though it is held; 0: it doesn't
  float release = 0.05f;  // seconds that it rings on after its length
  // Played one after another in place of the pitch: "C#5" for a beat, "C5:2" for two, "-" is a rest,
  // "C4+E4" a chord, and "|" only helps the eye.
  std::string notes;
  int repeat = 1;
  FIELDS(Tone, wave, pitch, endPitch, vibrato, volume, at, length, attack, decay, release, notes, repeat)
};

struct SoundDescription {
  float volume = 0.5f;    // of its loudest moment, 0..1; all sounds of one volume seem equally loud
  float beat = 0.5f;      // seconds
  float transpose = 0;    // semitones up
  bool seamless = false;  // ends ring on into the beginning, for sounds that loop
  std::vector<Tone> tones;
  FIELDS(SoundDescription, volume, beat, transpose, seamless, tones)
};

constexpr int kSampleRate = 44100;

// In seconds, without making the sound.
float SoundLength(const SoundDescription& sound);
// Samples of -1..1. Any thread.
std::vector<float> Synthesize(const SoundDescription& sound);
// In half the room, for sounds that are kept. Each stands for so many times kPackedUnit.
std::vector<int16_t> Pack(std::span<const float> samples);
constexpr float kPackedUnit = 1 / 32767.0f;

}  // namespace engine
