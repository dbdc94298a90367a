// Squeaky Hammer: it flattens thieves and leaves them dizzy.
#pragma once

#include "traps/striking/StrikingTrap.h"

namespace game {

struct TrapInfo_Hammer : TrapinfoConfigBase {
  float VertigoTime = 1;  // seconds that they stay so
  FIELDS_EXTENDING(TrapInfo_Hammer, TrapinfoConfigBase, VertigoTime)
};

class Hammer : public StrikingTrap {
 public:
  Ref<Transform> effectPos;  // where it comes down
  FIELDS_EXTENDING(Hammer, TrapBase, effectPos)

  void ForwardStateEnter() override;

 private:
  bool AfterHit(SceneObject& target) override;
};

}  // namespace game
