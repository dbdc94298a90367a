/*
 * Lets the player carry an egg over the map and drop it on the road. While it is dragged, each
 * frame puts it under the pointer and updates the landing tip. A valid release hands it to the
 * physics drive, and the touch of the ground then replaces it with a fighter; otherwise it returns
 * to where it started. Once it falls, Drag can't pick it up again.
 */
#include "level/scenery/Egg.h"

#include "core/GameFunction.h"
#include "core/events/LevelLogicEvent.h"
#include "core/events/TerrainEvent.h"
#include "enemies/allies/FighterController.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "enemies/spawning/EnemyShow.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"
#include "fx/effects/EffectManager.h"
#include "fx/sound/AudioManager.h"
#include "levelmap/MapPlaces.h"
#include "levelmap/PhysicsDrive.h"
#include "levelmap/TerrainManager.h"
#include "story/cameras/CameraController.h"

namespace game {

REGISTER_CLASS(Egg)

void Egg::OnCreate() {
  m_phyDri = GetComponent<PhysicsDrive>();
  // Off until a valid release, so the egg doesn't fall from its starting place.
  m_phyDri->SetEnabled(false);
}

void Egg::OnFrame() {
  if (m_isEndDrag && m_phyDri->IsTriggerGround()) return Hatch();
  if (m_isDraged) FollowPointer();
}

bool Egg::IsOverRoad() const { return FighterController::CanStandAt(GetTransform().Position()); }

void Egg::FollowPointer() {
  const Camera* camera = CameraController::Instance().MainCamera();
  if (!camera) return;
  // The pointer's ray is cut with a level plane, DragHeight above the walking height, so the egg
  // keeps one height while it is carried.
  GetTransform().SetPosition(GameFunction::RaycastXOZPanel(camera->ScreenRay(Input::PointerPosition()),
                                                           WalkingHeight() + DragHeight));
  EventManager_::Instance().DispatchEvent(
      TerrainEvent::ShowTopCastTip{GetTransform().Position(), IsOverRoad()});
}

void Egg::EndDrag() {
  // A second call does nothing, so it can't send a falling egg back.
  if (!std::exchange(m_isDraged, false)) return;
  EventManager_::Instance().DispatchEvent<TerrainEvent::HideTopCastTip>();
  m_isEndDrag = IsOverRoad() && Input::WentUp(0);  // not when a menu or another window takes it from the hand
  if (m_isEndDrag)
    m_phyDri->SetEnabled(true);
  else
    GetTransform().SetPosition(m_originPos);
}

void Egg::Hatch() {
  constexpr int kEggHatches = 1070;
  EventManager_::Instance().DispatchEvent<LevelLogicEvent::EnableHelpMode>();
  // Place and cell are worked out before the egg is given up, as the effect and the fighter need
  // them afterwards.
  const Vec3 place = OnWalkingHeight(GetTransform().Position());
  const Int2 cell = TerrainManager::Instance().Position2GridIndex(place, true);
  Destroy(&Owner());
  EffectManager::Instance().Play(kEggHatches, {.pos = place});
  AudioManager::Instance().PlayAudio(AudioType::chick_effect_hatch);
  EnemyGenerator::Instance().Generate(ENEMY_ID, place, cell, nullptr, EnemyShow::kBornProp);
}

}  // namespace game
