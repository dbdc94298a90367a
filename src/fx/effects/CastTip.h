// Marks where something is aimed at, in one look for good places and one for others.
#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace game {

class CastTip : public Component {
 public:
  void SetActiveState(bool active);

  Color TubeColor_Active, CastColor_Active, TubeColor_Inactive, CastColor_Inactive;
  FIELDS(CastTip, TubeColor_Active, CastColor_Active, TubeColor_Inactive, CastColor_Inactive)

  void OnCreate() override;

 private:
  std::shared_ptr<Material> m_tube, m_cast;
};

}  // namespace game
