// Follows a trap of the sandbox on the screen, and lists its damage per second. The first hit opens a window
// of time; what falls into it makes one entry.
#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/scene/SceneObject.h"

namespace game {

class TrapBase;

class TrapTestInfoView : public Component {
 public:
  void Init(TrapBase& trap);
  void OnCountDamage(float damage);
  void OnFrame() override;

 private:
  void Expand(bool isExpanded) const;
  void AddDPS(float dps);

  Ref<TrapBase> m_trap;
  bool m_timerFlag = false;  // a window is open
  float m_totalDamage = 0;
  std::vector<float> m_DPSList;
};

}  // namespace game
