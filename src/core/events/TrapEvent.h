// Traps that are chosen, placed, moved and sold.
#pragma once

#include <functional>
#include <vector>

#include "core/Signal.h"

namespace game {

// Messages that follow a trap from its choice through placing and moving to its sale. The trap
// classes are only declared here, which is enough to pass a pointer; a listener that calls into a
// trap must include its header. The pointers own nothing and are null unless the sender sets them.
class AHumanoidTrapController;
class MachineIceWall;
class TrapBase;
enum class PlaceValidType;

namespace TrapEvent {

struct TrapOperate : Signal {};
struct FinishSelectingTraps {
  std::vector<int> trapIDs;
};
struct TrapCreateEnd {
  TrapBase* trap = nullptr;
};
struct TrapMoving {
  TrapBase* trap = nullptr;
};
struct TrapCreateStart {
  int trapID = 0;
};
struct TrapUpgrade {
  TrapBase* trap = nullptr;
};
struct TrapSell {
  TrapBase* trap = nullptr;
};
struct TrapErrPlace {
  TrapBase* trap = nullptr;
  PlaceValidType ValidType{};
};
// Has the same single field as TrapCreateEnd but is a type of its own, so the two can't stand in
// for each other.
struct TrapCreateEndData {
  TrapBase* trap = nullptr;
};
// One listens.
struct CheckTrapPlaceValid {
  TrapBase* trap = nullptr;
};
// One answers.
struct GetOperationTrap : Signal {
  struct Result {
    TrapBase* trap = nullptr;
  };
};
struct TrapAutoAttack {
  TrapBase* trap = nullptr;
};
struct OnMoveEnd {
  TrapBase* trap = nullptr;
};
struct OnCancelTrapOperation {
  int TrapID = 0;
  bool IsMove = false;
};
struct CreateTrap {
  int ID = 0;
  bool IsDrag = false;
  // Empty unless the sender sets it, and calling an empty std::function throws
  // std::bad_function_call, so test it first.
  std::function<void(bool)> OnPlaceCompleted;
};
struct TryUseTraps {
  std::vector<int> trapIDs;
};
struct OnTrapCreate {
  TrapBase* Trap = nullptr;
};
// It begins its work.
struct OnTrapPlaced {
  TrapBase* Trap = nullptr;
};
struct OnTrapGone {
  TrapBase* Trap = nullptr;
};
struct OnTrapGetAttack {
  TrapBase* Trap = nullptr;
};
struct OnIceTrapGetAttack {
  MachineIceWall* Ice = nullptr;
};
struct OnHumanoidGetAttack {
  AHumanoidTrapController* Humaniod = nullptr;
};

}  // namespace TrapEvent

}  // namespace game
