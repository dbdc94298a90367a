#pragma once

#include <string>

#include "ui/ChildViews.h"

namespace game {

// The flag that an editor shows, and the player's choice of another one.
class FlagChoice {
 public:
  // With the account's own flag.
  void Open(Transform& root);
  void OnClickChangeFlag();
  void Close();
  const std::string& Selected() const { return selectedFlag; }

 private:
  void ChangeSelectedFlag(std::string name);

  std::string selectedFlag;
  ChildViews<> flagView;
};

}  // namespace game
