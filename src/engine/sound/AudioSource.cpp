/*
 * Works out the play position from the clock instead of counting frames. While playing, it is the
 * stored position plus the unscaled time since then multiplied by the pitch; otherwise the stored
 * position stands. Setting it raises a count, by which the mixer tells a jump from a sound that
 * goes on.
 */
#include "engine/sound/AudioSource.h"

#include "engine/base/Math.h"
#include "engine/scene/Time.h"
#include "engine/sound/AudioOutput.h"

namespace engine {

REGISTER_CLASS(AudioSource)

void AudioSource::OnEnable() {
  if (playOnEnable && clip) Play();
}

void AudioSource::OnDisable() { Stop(); }

void AudioSource::Play() {
  if (IsPlaying()) return;
  // Still in the playing state here means that the clip ran out or is gone, so it begins anew.
  SetPlayPosition(m_state == State::Playing ? 0 : static_cast<float>(m_position));
  m_state = State::Playing;
  AudioOutput::Add(*this);
}

void AudioSource::Pause() {
  if (!IsPlaying()) return;
  // Read before the state changes, as the clock counts only while playing.
  m_position = PlayPosition();
  m_state = State::Paused;
}

void AudioSource::Stop() {
  m_position = 0;
  m_state = State::Stopped;
}

double AudioSource::PositionSinceStart() const {
  return m_state == State::Playing ? m_position + (Time::UnscaledNow() - m_since) * pitch : m_position;
}

bool AudioSource::IsPlaying() const {
  return m_state == State::Playing && clip && (loop || PositionSinceStart() < clip->Length());
}

float AudioSource::PlayPosition() const {
  const auto position = static_cast<float>(PositionSinceStart());
  const float length = clip ? clip->Length() : 0;
  return loop && length > 0 ? Repeat(position, length) : Clamp(position, 0, length);
}

void AudioSource::SetPlayPosition(float seconds) {
  m_position = std::max(0.0f, seconds);
  m_since = Time::UnscaledNow();
  ++m_starts;
}

}  // namespace engine
