/*
 * Adds the camera to the boss's shows: it resets the level camera after the opening one, and hands
 * the main camera's Animator to the display show.
 */
#include "enemies/bosses/TreeManController.h"

#include "core/EventIds.h"
#include "core/EventManager.h"
#include "core/TransformExt.h"
#include "engine/animation/Animator.h"
#include "engine/picture/Camera.h"
#include "level/LevelManager.h"

namespace game {

REGISTER_CLASS(TreeManController)

void TreeManController::OnInit() {
  BossController::OnInit();
  Info().Health = CurrHP();
}

void TreeManController::OnLevelStartShowStopped() {
  EventManager::Instance().DispatchEvent(CameraEvent::LevelCamera_Reset, false);
}

Object* TreeManController::PrepareDisplayShow() {
  // Pauses before the timeline is asked for, not just when it starts.
  LevelManager::Instance().Pause(kPauseFlag);
  Camera* camera = Camera::Main();
  return camera ? &GetOrAddComponent<Animator>(camera->Owner()) : nullptr;
}

}  // namespace game
