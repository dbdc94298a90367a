// What the globe and its panels show of levels.
#pragma once

#include <memory>
#include <string>

#include "core/GameTypes.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

// Follows the mode of the game.
class LevelInfoBaseVM : public ViewModelBase {
 public:
  TBindableValue<game::LevelMode> LevelMode;

  void OnCreate() override;
  void UpdateProperties() override;

 protected:
  virtual void OnLevelModeChanged() {}
};

// One level. Its mode and the game's are one: setting it sets the game's.
class LevelDetailInfoVM : public LevelInfoBaseVM {
 public:
  TBindableValue<int> LevelIndex{-1};  // the id - 1
  TBindableValue<std::string> LevelIDText, LevelCandyText;
  TBindableValue<int> MaxHealth, CurrentHealth;  // candies
  TBindableValue<bool> IsLevelOpen;
  TBindableValue<std::shared_ptr<Sprite>> LevelMiniMap;
  TBindableValue<bool> IsEnableProp, IsHardMode, NormalModePassed;

  void OnCreate() override;
  // For a view that opens: while it was closed, the model has heard of nothing.
  void Describe(int levelIndex);
  void UpdateViewValues();

 private:
  void OnLevelModeChanged() override;
};

// All chapters.
class LevelOverviewInfoVM : public LevelInfoBaseVM {
 public:
  static constexpr int kRevealed = 2;                         // the chapter's hard mode can be entered
  TBindableObject<ArrayBindableObject<int>> SmashEntryState;  // by chapter - 1

  void OnCreate() override;
  void UpdateProperties() override;
};

// In the player's language.
std::string TitleOfLevel(int levelID, bool isSmash);
// The candies that open the chapter's hard mode.
int SmashCandyOf(int chapter);

}  // namespace game
