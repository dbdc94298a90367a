// The player's account.
#pragma once

#include <string>

#include "core/Signal.h"

namespace game {

namespace AccountEvent {

struct Register {
  int ID = 0;
};
struct Login {
  std::string ID;
  bool IsSuccess = false;
  int ErrorCode = 0;
};
struct Logout : Signal {};
struct OnSetNicknameCompleted : Signal {};

}  // namespace AccountEvent

}  // namespace game
