#pragma once

#include <string>

#include "ui/UIView.h"

namespace game {

struct LevelTrialParams {
  std::string NameKey;
  Delegate<void(bool isWin)> OnEnd;
};

// Stands where a level will be played: shows its name, and lets the player say how it ends.
class LevelTrialView : public UIView<LevelTrialParams> {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  void End(bool isWin);
  Widget<Text> m_name{this, "Panel/Title/Text"};
  Widget<Button> m_won{this, "Panel/WonBtn"}, m_lost{this, "Panel/LostBtn"};
};

}  // namespace game
