/*
 * Swings the lamps to a point and back. How each lamp stands and shines at rest is noted on
 * creation; Converge then aims them and fades their brightness, Flare sets it at once, and Rest
 * brings them back within a second to what was noted.
 */
#include "enemies/skills/helping/StageLights.h"

#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/ValueTween.h"

namespace game {

REGISTER_CLASS(StageLights)

void StageLights::OnCreate() {
  LightFloor(false);
  if (!LightRoot) return;
  for (SpotLight* light : LightRoot->Owner().GetAllInChildren<SpotLight>())
    m_lamps.push_back({light, light->GetTransform().LocalRotation(), light->intensity, {}});
}

void StageLights::Converge(Vec3 target, float intensity, float duration) {
  SetEnabled(false);
  LightFloor(true);
  Tween swing;
  for (Lamp& lamp : m_lamps) {
    Transform& place = lamp.light->GetTransform();
    swing = DoRotation(place, Quat::LookRotation(target - place.Position()), duration);
    Dim(lamp, intensity, duration);
  }
  // This is the last lamp's tween, and all of them take equally long, so the sound comes once as
  // they arrive, not once for each lamp.
  if (m_lamps.size() > 1)
    swing.OnCompleted([] { AudioManager::Instance().PlayAudio(AudioType::monster_effect_spotlight); });
}

void StageLights::Flare(float intensity) {
  LightFloor(false);
  for (Lamp& lamp : m_lamps) {
    // A fade still running would overwrite the new brightness at its next step.
    lamp.dimming.StopImmediately();
    lamp.light->intensity = intensity;
  }
}

void StageLights::Rest() {
  SetEnabled(true);
  LightFloor(false);
  for (Lamp& lamp : m_lamps) {
    // A lamp can be gone by now, and the others must still find their way back.
    if (!lamp.light) continue;
    DoLocalRotation(lamp.light->GetTransform(), lamp.restRotation, 1);
    Dim(lamp, lamp.restIntensity, 1);
  }
}

void StageLights::Dim(Lamp& lamp, float intensity, float duration) {
  SpotLight* light = lamp.light;
  lamp.dimming.StopImmediately();
  lamp.dimming = ValueTween::To(
      light, [light] { return light->intensity; }, [light](float value) { light->intensity = value; },
      intensity, duration);
}

void StageLights::LightFloor(bool isLit) {
  if (Floor) Floor->SetEnabled(isLit);
}

}  // namespace game
