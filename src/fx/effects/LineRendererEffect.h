// A line between places that its user gives it, such as a bolt between two enemies.
#pragma once

#include "fx/effects/EffectBase.h"

namespace game {

class LineRendererEffect : public EffectBase {
 public:
  void Play() override;
  void ClearPoints();
  void SetPosition(int index, Vec3 pos);

  void OnCreate() override;

 protected:
  void OnClear() override;

 private:
  Ref<LineRenderer> m_line;
  size_t m_pointCount = 0;  // as in the template
};

}  // namespace game
