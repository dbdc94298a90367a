/*
 * Tracks the running group by comparing a clock with the time at which the group will end.
 * PlayNext sets that end, Update brings the clock closer, and StopCurrent jumps to it. Init must
 * come before PlayNext.
 */
#include "startup/menu/TweenPlayerController.h"

#include "engine/scene/SceneObject.h"
#include "fx/tweens/ATweenPlayer.h"

namespace game {

void TweenPlayerController::Init(Groups groups) {
  m_tweemPlayers = std::move(groups);
  m_curIndex = -1;
}

void TweenPlayerController::PlayNext() {
  float length = 0;
  for (const auto& player : m_tweemPlayers[static_cast<size_t>(++m_curIndex)]) {
    player->Owner().SetActive(true);
    length = std::max(length, player->delayTime + player->duration);
  }
  // The longest player counts, with its delay. Players of 0.5 + 1 and 0 + 2 seconds, begun at 3,
  // end at 5.
  m_nextFinishTimestamp = m_timer + length;
}

void TweenPlayerController::StopCurrent() {
  if (!IsPlaying() || m_curIndex < 0) return;
  for (const auto& player : m_tweemPlayers[static_cast<size_t>(m_curIndex)]) player->Stop(false);
  m_timer = m_nextFinishTimestamp;
}

void TweenPlayerController::RevertAll(float duration, bool isUnscaleTime) {
  for (const auto& group : m_tweemPlayers)
    for (const auto& player : group) {
      player->Owner().SetActive(false);
      player->RevertTween(duration, isUnscaleTime);
    }
}

void TweenPlayerController::Stop() {
  for (const auto& group : m_tweemPlayers)
    for (const auto& player : group) player->Owner().SetActive(false);
  m_timer = m_nextFinishTimestamp = 0;
  m_curIndex = -1;
}

}  // namespace game
