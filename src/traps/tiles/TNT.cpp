/*
 * Once broken, the barrel burns a fuse before it goes: OnBroken starts BurnFuse, which swells and
 * shrinks the model under a fading colour until the time is up, then deals the damage and calls
 * Clear(). Another barrel among the victims takes its damage through the same GetDamage and can
 * light its own fuse.
 */
#include "traps/tiles/TNT.h"

#include "core/GlobalInfos.h"
#include "enemies/AreaQueries.h"
#include "engine/picture/Renderer.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/SharedEffects.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/ValueTween.h"
#include "story/cameras/CameraController.h"
#include "traps/TrapTools.h"

namespace game {

REGISTER_CLASS(TNT)

namespace {
constexpr float kFlashQuickening = 0.9f;
}  // namespace

// Doors shoot from the moment they stand, also while the player still builds for the first wave.
bool TNT::GetDamage(float hurt, IAttacker* attacker) {
  const bool isPreparing =
      GlobalInfos::Get(LevelLogicAttribute::TrapPlaceEnable) && !TrapTools::HasLevelStarted();
  return !isPreparing && BreakableBlock::GetDamage(hurt, attacker);
}

void TNT::OnBroken() {
  m_isReadyExplode = true;
  StartRoutine(BurnFuse());
}

// Each flash takes its duration twice: it swells and waits, then shrinks.
Routine TNT::BurnFuse() {
  float duration = flashDuration;
  // burnt adds each duration once although a flash lasts two of them: at 0.3 throughout and an
  // explodeDuration of 2 there are 7 flashes in about 4.2 seconds. A duration of 0 would never add
  // up to the end, so then the barrel explodes at once.
  for (float burnt = 0; burnt < explodeDuration && duration > 0;) {
    burnt += duration;
    duration = std::max(duration * kFlashQuickening, minFlashDuration);
    model->SetLocalScale(Vec3::One() * explodeScale);
    co_await Seconds(duration);
    Flash(duration);
    co_await DoScale(*model, Vec3::One(), duration, TweenMode::Parabola);
  }
  // The blast needs the barrel's position and names it as the attacker, so it comes before
  // Clear().
  ExplodeDamage();
  Clear();
}

void TNT::Flash(float duration) {
  auto* renderer = model->GetComponentInChildren<Renderer>();
  // The colour goes on the second material; a model without one only swells.
  if (!renderer || renderer->SharedMaterials().size() < 2) return;
  // fade holds its own copies, because the tween still calls it after Flash() has returned.
  const auto fade = [coat = renderer->OwnMaterial(1), color = explodeColor](float share) {
    coat->SetColor("_BaseColor", Lerp(color, color.WithAlpha(0), share));
  };
  ValueTween::To(
      this, [] { return 0.0f; }, fade, 1, duration, TweenMode::Parabola);
}

void TNT::ExplodeDamage() {
  const Vec3 place = GetTransform().Position();
  for (IDamageable* victim : CircleCollection::CollectDamageable(place, damageRadius))
    if (victim != this) victim->GetDamage(damage, this);
  EffectManager::Instance().Play(SharedEffect::kBombExplosion, {.pos = place});
  AudioManager::Instance().PlayAudio(AudioType::tool_bomb_effect);
  CameraController::Instance().Shake(CameraShakeDuration, CameraShakeInterval, CameraShakeIntensity, true);
}

}  // namespace game
