/*
 * Plays the effects and sounds that go with cards, through the shared effect and audio managers.
 */
#include "level/cards/CardEffects.h"

#include "engine/picture/Camera.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/MaterialEffect.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelGround.h"
#include "story/cameras/CameraController.h"
#include "traps/TrapBase.h"

namespace game {

void CardEffects::SparkleBeforeCamera() {
  constexpr int kCardChoice = 1124;
  const Camera* camera = CameraController::Instance().MainCamera();
  // Without a main camera there is nothing to attach the sparkle to, and it is left out.
  if (!camera) return;
  Transform& eye = camera->GetTransform();
  EffectManager::Instance().Play(kCardChoice,
                                 {.pos = eye.Position(), .rotation = eye.Rotation(), .parent = &eye});
}

void CardEffects::PlayOverMap(int effectID, AudioType sound) {
  EffectManager::Instance().Play(effectID, {.pos = LevelGround::Center()});
  AudioManager::Instance().PlayAudio(sound);
}

void CardEffects::Dress(TrapBase& trap, const char* state) {
  constexpr int kTrapShine = 1118;
  // The callback holds only the pointer to the state's name, so that text must outlive the call; a
  // string literal does. The effect may be null or of another kind, and then nothing gleams.
  EffectManager::Instance().Play(kTrapShine, {.renderers = trap.Renderers}, [state](EffectBase* effect) {
    if (auto* gleam = effect ? effect->As<MaterialEffect>() : nullptr)
      gleam->SetAutoStateProgress(state, 1.2f, TweenMode::Custom, "UI_Pingpong");
  });
}

}  // namespace game
