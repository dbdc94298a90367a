/*
 * Carries playing sources to the SDL device. A source that begins to play is put on a list, which
 * the frame update prunes before it tells the mixer what is heard; SDL's callback pulls the mixed
 * samples on a thread of its own. Without a device the list is pruned all the same, so that clips
 * still come to their end.
 */
#include "engine/sound/AudioOutput.h"

#include <SDL2/SDL.h>

#include "engine/base/Log.h"
#include "engine/base/Math.h"
#include "engine/scene/World.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Mixer.h"

namespace engine {

namespace {

constexpr int kSamplesAtOnce = 1024;

SDL_AudioDeviceID g_device = 0;
Mixer g_mixer;
float g_volume = 1;
std::vector<Ref<AudioSource>> g_playing;
AT_START(World::OnReset([] {
  g_volume = 1;
  g_playing.clear();
}));

// SDL counts in bytes: 1024 stereo moments are 8192 bytes, or 2048 floats.
void FillBuffer(void*, Uint8* bytes, int length) {
  g_mixer.Mix({reinterpret_cast<float*>(bytes), static_cast<size_t>(length) / sizeof(float)});
}

}  // namespace

bool AudioOutput::Open() {
  if (g_device) return true;
  SDL_AudioSpec wanted{};
  wanted.freq = kSampleRate;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 2;
  wanted.samples = kSamplesAtOnce;
  wanted.callback = &FillBuffer;
  // With no place for an obtained format and no changes allowed, SDL converts for the hardware, so
  // FillBuffer can count on stereo floats.
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) g_device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
  if (!g_device) {
    Log::Warning("No sound: {0}", SDL_GetError());
    return false;
  }
  // SDL opens devices paused; the callback runs from here on.
  SDL_PauseAudioDevice(g_device, 0);
  return true;
}

void AudioOutput::Close() {
  if (!g_device) return;
  SDL_CloseAudioDevice(std::exchange(g_device, 0));
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

float AudioOutput::Volume() { return g_volume; }
void AudioOutput::SetVolume(float volume) { g_volume = Clamp01(volume); }

bool AudioOutput::IsReady(AudioClip& clip) { return !g_device || clip.GetSamples(); }

void AudioOutput::Add(AudioSource& source) {
  if (std::find(g_playing.begin(), g_playing.end(), &source) == g_playing.end()) g_playing.push_back(&source);
}

// Once a frame: tells the mixer what plays now.
void AudioOutput::Update() {
  std::erase_if(g_playing, [](const Ref<AudioSource>& source) {
    if (source && source->IsPlaying()) return false;
    // A paused source just leaves the list and keeps its position; Play adds it again.
    if (source && source->m_state == AudioSource::State::Playing) source->Stop();  // at its clip's end
    return true;
  });
  if (g_device) g_mixer.Update(Heard());
}

std::vector<PlayingSound> AudioOutput::Heard() {
  std::vector<PlayingSound> sounds;
  // Nobody wants to hear a game that stands in the background.
  const float volume = World::Get().IsApplicationFocused() ? g_volume : 0;
  for (const Ref<AudioSource>& source : g_playing) {
    if (!source || !source->IsPlaying()) continue;
    const auto samples = source->clip->GetSamples();
    if (!samples) continue;
    // The mixer knows a voice by source, start and samples, so a new start count makes it begin at
    // this position.
    sounds.push_back({source->InstanceId(), source->m_starts, samples,
                      static_cast<double>(source->PlayPosition()) * kSampleRate,
                      std::max(0.01f, source->pitch), source->loop, std::max(0.0f, source->volume) * volume,
                      source->glide});
  }
  return sounds;
}
const bool AudioOutput::kPhase = World::AddPhase(World::Phase::Picture, Update);

}  // namespace engine
