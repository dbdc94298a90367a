/*
 * Plays effects at a point, fixed to a unit or over its renderers. The two kinds bound to a unit
 * share PlayForUnit, whose callback hands the effect over to the unit and then runs the caller's
 * own step. BodyLook builds on this to keep one look on a unit between Show and Hide, with a
 * second effect to fall back on.
 */
#include "enemies/UnitEffects.h"

#include "enemies/EnemyController.h"
#include "enemies/corpses/Corpse.h"
#include "fx/effects/CharacterSkinEffect.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/MaterialEffect.h"
#include "fx/effects/SharedEffects.h"
#include "levelmap/MapPlaces.h"

namespace game {

namespace {

std::optional<Vec3> EvenScale(std::optional<float> scale) {
  return scale ? std::optional(Vec3::One() * *scale) : std::nullopt;
}

EffectHandle PlayForUnit(EnemyController& unit, int id, EffectPlace place, UnitEffects::Ready ready) {
  // The unit may be gone by the time the callback runs, so it is held through a Ref and tested. An
  // effect without its unit is stopped, since nobody would manage it.
  return EffectManager::Instance().Play(id, std::move(place), [unit = Ref(&unit), ready](EffectBase* effect) {
    if (!effect) return;
    // One dye serves all units.
    if (!effect->As<CharacterSkinEffect>()) unit ? unit->AddManagedEffect(effect) : void(effect->Stop());
    if (unit && ready) ready(*unit, *effect);
  });
}

}  // namespace

void UnitEffects::PlayAt(int id, Vec3 position, std::optional<float> scale) {
  EffectManager::Instance().Play(id, {.pos = position, .scale = EvenScale(scale)});
}

EffectHandle UnitEffects::Attach(EnemyController& unit, int id, Vec3 position, std::optional<float> scale,
                                 Ready ready) {
  Transform& body = unit.GetTransform();
  EffectPlace place{
      .pos = position, .scale = EvenScale(scale), .parent = &body, .offset = position - body.Position()};
  return PlayForUnit(unit, id, std::move(place), std::move(ready));
}

EffectHandle UnitEffects::Coat(EnemyController& unit, int id, Ready ready) {
  return PlayForUnit(unit, id, {.renderers = unit.GetRenderers()}, std::move(ready));
}

void UnitEffects::TurnWithUnit(EnemyController&, EffectBase& effect) { effect.isFollowRotation = true; }

void UnitEffects::Splash(Vec3 position, std::optional<float> scale) {
  // The caller's height is dropped: a splash belongs at the surface, just below walking height.
  position.y = WalkingHeight() - 0.1f;
  PlayAt(SharedEffect::kWaterSplash, position, scale);
}

void BodyLook::Show(EnemyController& unit, int id, int fallbackID) {
  // Showing again does nothing until Hide has cleared the flag, even with another id.
  if (!std::exchange(m_isShown, true)) Play(unit, id, fallbackID);
}

// The look belongs to the unit, so it is there for as long as the unit is.
void BodyLook::Play(EnemyController& unit, int id, int fallbackID) {
  // The callback may run before Coat returns and start the fallback from inside. That inner call
  // raises the count to 2 and stores its effect; the outer one, still holding 1, must not
  // overwrite it.
  const int play = ++m_playCount;
  const EffectHandle effect =
      UnitEffects::Coat(unit, id, [=, this](EnemyController& owner, EffectBase& look) {
        const float mask = owner.GetCorpse().PieceMask();
        if (auto* coat = look.As<MaterialEffect>()) coat->SetStateProgress("Piece", mask);
        auto* skin = look.As<CharacterSkinEffect>();
        if (!skin) return;
        // A skin that cannot dye this unit leads to the fallback, which gets 0 as its own fallback
        // so that the attempts end there.
        if (skin->Dye(owner.GetTransform(), owner.GetRenderers()))
          skin->SetStateProgress(owner.GetTransform(), "Piece", mask);
        else if (fallbackID)
          Play(owner, fallbackID, 0);
      });
  if (play == m_playCount) m_effect = effect;  // unless the fallback has taken over already
}

void BodyLook::Hide(EnemyController& unit) {
  if (!std::exchange(m_isShown, false)) return;
  EffectBase* effect = m_effect.Effect();
  // The skin effect is shared between units, so only this unit is dyed back. Stopping it would
  // take the look from the others too.
  if (auto* skin = effect ? effect->As<CharacterSkinEffect>() : nullptr)
    skin->DyeBack(unit.GetTransform());
  else
    m_effect.Stop();
}

}  // namespace game
