// What ice walls and TNT share: it stands on a cell, loses pieces and shakes when it is hit, and bares the
// floor when it goes.
#pragma once

#include "core/roles/IDamageable.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"
#include "fx/Shaker.h"
#include "levelmap/TileTypes.h"

namespace game {

class BreakableBlock : public Component, public IDamageable {
 public:
  // Tells the player what it is.
  void Explain() const;
  // For one that is raised while the level runs: it is no item of the map.
  void SetMaxHealth(float maxHP);
  // While it is off, hits are ignored.
  void SetEnable(bool enable) { m_isEnable = enable; }
  // Moving walls pass it by.
  virtual bool IsSafeFromWalls() const { return false; }

  float MaxHP() const override { return m_maxHP; }
  void SetMaxHP(float health) override { m_maxHP = health; }
  float CurrHP() const override { return m_CurrHP; }
  void SetCurrHP(float health) override { m_CurrHP = health; }
  bool GetDamage(float damage, IAttacker* attacker) override;

  int totalStepCount = 1;
  float m_CurrHP = 1;
  FIELDS(BreakableBlock, totalStepCount, m_CurrHP)

  void OnStart() override;
  void OnFrame() override;
  void OnDestroy() override { Clear(); }

 protected:
  BreakableBlock(LevelMapItem kind, float shakeIntensity) : m_kind(kind), m_intensity(shakeIntensity) {}
  // Its health is used up.
  virtual void OnBroken() = 0;
  // Frees its cell, and goes.
  void Clear();

  bool m_isReadyExplode = false;

 private:
  void ShowDamage(IAttacker* attacker);

  LevelMapItem m_kind;
  float m_intensity;
  float m_maxHP = 0;
  int m_curStep = 0;
  bool m_isEnable = true, m_isManMade = false;
  Shaker m_shake;
};

}  // namespace game
