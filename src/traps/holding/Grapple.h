// Fishing Hook: it casts its hook, catches the first one who isn't too near, and reels him in.
#pragma once

#include <map>

#include "traps/TrapBase.h"

namespace game {

// A thief whose mass is below MassThreshold tears himself free after his mass times MoveWeight seconds.
struct TrapInfo_Grapple : TrapinfoConfigBase {
  float MassThreshold = 0;
  float MoveWeight = 0;
  FIELDS_EXTENDING(TrapInfo_Grapple, TrapinfoConfigBase, MassThreshold, MoveWeight)
};

// Its animator's first layer casts the hook, the second one closes it.
class Grapple : public TrapBase {
 public:
  Ref<Transform> GrappleTransform;  // where its catch hangs
  FIELDS_EXTENDING(Grapple, TrapBase, GrappleTransform)

  void DestroyTrap(bool isSold) override;
  bool OnTrapDamage(SceneObject& other, SceneObject& damageObject, bool isEnter) override;
  void ForwardStateEnter() override;
  void BackStateEnter() override;
  void BackStateExit() override;

 private:
  void ExecuteObjectsInDamage() override;
  bool Catch(SceneObject& target);
  void TurnBack();
  Routine ReelIn();
  void Release();

  Ref<SceneObject> m_grabbed;
  std::map<int, int> m_catches;  // of each thief, by his id
};

}  // namespace game
