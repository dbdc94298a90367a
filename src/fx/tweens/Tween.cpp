/*
 * Passes each call on to the state that copies of a handle share; an empty handle does nothing,
 * and the setters return the handle for chaining.
 */
#include "fx/tweens/Tween.h"

#include "fx/tweens/EasyTween.h"

namespace game {

bool Tween::IsRunning() const { return m_state && m_state->isRunning; }

float Tween::Duration() const { return m_state ? m_state->duration : 0; }

Tween Tween::SetIsUnscaleTime(bool isUnscale) {
  if (m_state) m_state->isUnscaleTime = isUnscale;
  return *this;
}

Tween Tween::SetIsFixedUpdate(bool isFixed) {
  if (m_state) m_state->isFixedUpdate = isFixed;
  return *this;
}

Tween Tween::SetCustomCurve(std::string_view key) {
  if (!m_state) return *this;
  m_state->mode = TweenMode::Custom;
  // Looked up once, here; without a curve, Custom runs evenly.
  m_state->curve = EasyTween::Instance().GetCurve(key);
  return *this;
}

Tween Tween::SetLoopTimes(int times) {
  if (m_state && (times > 0 || times == -1)) m_state->loopTimes = times;
  return *this;
}

Tween Tween::OnCompleted(TweenCallback callback) {
  // Dropped, not called, when the tween has already ended.
  if (IsRunning()) m_state->onCompleted.Add(std::move(callback));
  return *this;
}

void Tween::RemoveAllCallback() {
  if (m_state) m_state->onCompleted.Clear();
}

void Tween::Pause() {
  if (m_state) m_state->isPaused = true;
}

void Tween::Continue() {
  if (m_state) m_state->isPaused = false;
}

void Tween::Replay() {
  // Passes already made still count, and a paused tween stays paused.
  if (m_state) m_state->timer = 0;
}

void Tween::Stop(bool isInvokeCallback) {
  if (!IsRunning()) return;
  const auto state = m_state;  // the callbacks may let go of this handle
  state->Finish(isInvokeCallback);
}

void Tween::StopImmediately() {
  if (!IsRunning()) return;
  const auto state = m_state;
  state->End(false);
}

Tween::operator Wait() const {
  // The copy keeps the state alive while waiting; an empty handle ends the wait at once.
  return While([tween = *this] { return tween.IsRunning(); });
}

}  // namespace game
