// Bottomless Toybox: it hits all who stand on it, and its hands drag down those whom it beats. Each of them
// makes it stronger, also for its higher levels.
#pragma once

#include "engine/picture/ShapeRenderer.h"
#include "fx/sound/LastingSound.h"
#include "traps/TrapBase.h"

namespace game {

struct TrapInfo_Abyss : TrapinfoConfigBase {
  float AddDamage = 0;  // for each thief swallowed
  float Duration = 2;   // the toybox doesn't mind it
  FIELDS_EXTENDING(TrapInfo_Abyss, TrapinfoConfigBase, AddDamage, Duration)
};

class Abyss : public TrapBase {
 public:
  static constexpr int STEP_COUNT = 10;  // kills until its pit has the final colour

  Ref<ShapeRenderer> pit;
  Color FinalColor;
  FIELDS_EXTENDING(Abyss, TrapBase, pit, FinalColor)

  float DamageSuperpose = 0;
  int KillNumber = 0;

  // It is the same from all sides.
  Abyss() { OperationMask = TrapOperation::MoveRotate; }

  void BackStateEnter() override;
  void OnCreate() override;
  void OnDestroy() override;

 private:
  void inherit(TrapBase& oldTrap) override;
  bool AttackDelay() override;
  void ExecuteObjectsInDamage() override;
  void Feed(SceneObject& victim);
  void UpdateTrapColor();

  Color m_originColor;
  LastingSound m_growl;
};

}  // namespace game
