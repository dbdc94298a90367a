/*
 * Makes sure that the boss has a stage, and collects its tracks' own materials, through which
 * SetTrackSpeed sets their speed; if the track group isn't found, setting the speed does nothing.
 */
#include "enemies/bosses/Boss02Controller.h"

#include "engine/picture/Material.h"
#include "engine/picture/Renderer.h"

namespace game {

REGISTER_CLASS(Boss02Controller)

void Boss02Controller::OnAwake() {
  BossController::OnAwake();
  EnsureStage();
  if (Transform* tracks = GetTransform().Find("ani_boss_02/Bone001/CaterpillarGroup"))
    for (Renderer* track : tracks->Owner().GetAllInChildren<Renderer>(true))
      m_caterplillarMats.push_back(track->OwnMaterial());
  SetTrackSpeed(0);
}

void Boss02Controller::SetTrackSpeed(float speed) {
  for (const auto& material : m_caterplillarMats) material->SetFloat("_U_Speed_b", speed);
}

}  // namespace game
