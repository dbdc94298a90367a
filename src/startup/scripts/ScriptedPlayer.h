// Answers what a level asks of the player, for scripts that only want to set traps and see what comes of it.
#pragma once

#include "core/TMonoSingleton.h"

namespace game {

class IUIView;

class ScriptedPlayer : public TMonoSingleton<ScriptedPlayer> {
 public:
  bool IsAllowed = true;        // the script may want to answer by itself
  bool IsPlaying = false;       // a script has entered a level
  std::vector<int> Traps;       // to choose; none: the first that the player has
  int Seed = 7;                 // of each level that it enters
  std::optional<bool> Outcome;  // whether the level was won, once it has ended

  // The start button waits for as long as the script keeps building.
  void NoteAction();

  void OnCreate() override;
  void OnFrame() override;

 private:
  void ChooseTraps(IUIView& selection) const;
  void PressStart() const;

  float m_lastAction = 0;
};

}  // namespace game
