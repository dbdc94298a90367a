// Static Carpet: with each attack a current runs from one of its ends to the other, and shocks whom it meets.
#pragma once

#include "fx/sound/LastingSound.h"
#include "traps/TrapBase.h"
#include "traps/chemistry/ElementBuffData.h"

namespace game {

class ElementContainer;

// A run takes 2 / Speed seconds.
struct TrapInfo_PowerGrid : TrapinfoConfigBase {
  ElectricBuffData ElectricBuff;
  FIELDS_EXTENDING(TrapInfo_PowerGrid, TrapinfoConfigBase, ElectricBuff)
};

class PowerGrid : public TrapBase {
 public:
  std::vector<Ref<Transform>> PingtongPosition;  // its two ends; the current begins at the first
  Ref<Transform> attackArea;                     // runs between them
  Ref<SceneObject> ShowBox;                      // what is seen of it
  Ref<ElementContainer> current;
  FIELDS_EXTENDING(PowerGrid, TrapBase, PingtongPosition, attackArea, ShowBox, current)

  void ShowOverviewAttack() override;
  bool OnTrapTrigger(SceneObject& other, SceneObject& triggerObject, bool isEnter) override;
  bool OnTrapDamageExit(SceneObject* other, SceneObject& damageObject) override;
  void BackStateEnter() override;
  void OnCreate() override;
  void OnDestroy() override;

 private:
  void Place_() override;
  void OnCDFinish() override;
  void OnMoveStart() override { Rewind(); }
  void ExecuteObjectsInTrigger() override;
  void ExecuteObjectsInDamage() override;

  void Rewind();
  void SetLive(bool isLive);

  size_t m_locIndex = 1;  // the end that it runs to next
  bool m_isAttackMoving = false;
  LastingSound m_hum;
};

}  // namespace game
