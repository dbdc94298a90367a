/*
 * Plays an animation in passes: Play chains the delay, the start callback, the tween and PlayAgain
 * into one sequence, and PlayAgain counts the pass and may call Play anew.
 */
#include "fx/tweens/ATweenPlayer.h"

#include "fx/tweens/EasyTween.h"

namespace game {

void ATweenPlayer::Stop(bool isImmediately) {
  // The member is emptied before the stop, so anything the stop sets off finds no old sequence
  // here.
  TweenSequence sequence = std::exchange(m_sequence, {});
  m_loopedTimes = 0;
  if (isImmediately)
    sequence.StopImmediately();
  else
    sequence.Stop();
}

void ATweenPlayer::RevertTween(float revertDuration, bool isUnscale) {
  SetCurve(Revert(revertDuration).SetIsUnscaleTime(isUnscale));
}

void ATweenPlayer::Play() {
  const Tween tween = CreateTween();
  if (!tween.IsRunning()) return;  // what it animates is gone
  SetCurve(tween);
  const auto start = [this] {
    OnTweenStart();
    if (m_playCallback) m_playCallback();
  };
  m_sequence = EasyTween::Sequence(this).Wait(delayTime).AddCallback(start).Append(tween);
  m_sequence.SetIsUnscaleMode(isUnscaleTime).AddCallback({this, &ATweenPlayer::PlayAgain}).Play();
}

void ATweenPlayer::PlayAgain() {
  // With loopTime 3 the count goes 1, 2, 3, so two more passes follow the first. The count is
  // never below -1, hence the second test.
  if (++m_loopedTimes < loopTime || loopTime == -1) Play();
}

void ATweenPlayer::SetCurve(Tween tween) const {
  if (!customCurveName.empty()) tween.SetCustomCurve(customCurveName);
}

}  // namespace game
