/*
 * Switches the colours of two materials between an active and an inactive pair.
 */
#include "fx/effects/CastTip.h"

#include "engine/picture/Renderer.h"

namespace game {

REGISTER_CLASS(CastTip)

void CastTip::OnCreate() {
  // The object needs a child Tube with a child Cast, each with a Renderer.
  m_tube = GetTransform().Find("Tube")->GetComponent<Renderer>()->OwnMaterial();
  m_cast = GetTransform().Find("Tube/Cast")->GetComponent<Renderer>()->OwnMaterial();
}

void CastTip::SetActiveState(bool active) {
  m_tube->SetColor("_TintColor", active ? TubeColor_Active : TubeColor_Inactive);
  m_cast->SetColor("_Color", active ? CastColor_Active : CastColor_Inactive);
}

}  // namespace game
