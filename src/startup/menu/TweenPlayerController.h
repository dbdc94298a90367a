// Plays groups of tween players one after another. Its clock goes as its owner says.
#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/scene/Object.h"

namespace game {

class ATweenPlayer;

class TweenPlayerController {
 public:
  using Groups = std::vector<std::vector<Ref<ATweenPlayer>>>;

  void Init(Groups groups);
  void Update(float tick) { m_timer += tick; }

  // There must be another one: see IsFinish.
  void PlayNext();
  // Jumps to the end of the group that plays.
  void StopCurrent();
  // All players go back to where they started.
  void RevertAll(float duration, bool isUnscaleTime);
  void Stop();

  bool IsPlaying() const { return m_timer < m_nextFinishTimestamp; }
  // The last group has begun.
  bool IsFinish() const { return m_curIndex >= static_cast<int>(m_tweemPlayers.size()) - 1; }

 private:
  Groups m_tweemPlayers;
  int m_curIndex = -1;
  float m_timer = 0;
  float m_nextFinishTimestamp = 0;
};

}  // namespace game
