// A barrel that bars a cell. Once it is broken it flashes for a while, then hurts all around it.
#pragma once

#include "engine/scene/Transform.h"
#include "levelmap/tiles/BreakableBlock.h"

namespace game {

class TNT : public BreakableBlock, public IAttacker {
 public:
  TNT() : BreakableBlock(LevelMapItem::Fence, 0.12f) {}
  AttackObjectType attackObject() const override { return AttackObjectType::TNT; }
  bool IsSafeFromWalls() const override { return true; }
  bool GetDamage(float damage, IAttacker* attacker) override;

  float damageRadius = 0, damage = 0;
  Ref<Transform> model;  // swells with each flash; its first renderer's second material lights up
  float explodeDuration = 2, flashDuration = 0.3f, minFlashDuration = 0.3f;
  float explodeScale = 1.1f;
  float CameraShakeDuration = 0, CameraShakeInterval = 0, CameraShakeIntensity = 0;
  Color explodeColor;
  FIELDS_EXTENDING(TNT, BreakableBlock, damageRadius, damage, model, explodeDuration, flashDuration,
                   minFlashDuration, explodeScale, CameraShakeDuration, CameraShakeInterval,
                   CameraShakeIntensity, explodeColor)

 private:
  void OnBroken() override;
  Routine BurnFuse();
  void Flash(float duration);
  void ExplodeDamage();
};

}  // namespace game
