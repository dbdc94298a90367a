// Lightning that jumps from thief to thief, hurts and electrifies each, and tugs him towards the one before.
// A kill ends it.
#pragma once

#include <vector>

#include "core/roles/IAttacker.h"
#include "engine/base/Delegate.h"
#include "engine/scene/SceneObject.h"
#include "fx/effects/EffectHandle.h"

namespace game {

class ElementContainer;
class EnemyController;

class LightningChain : public Component, public IAttacker {
 public:
  float m_linkInterval = 0.15f;
  float m_holdDuration = 0.2f;  // it is seen for so long after its last jump
  FIELDS(LightningChain, m_linkInterval, m_holdDuration)

  // Gets its object when it has ended.
  void RegisterClearEvent(Delegate<void(SceneObject&)> callback) { m_callback = std::move(callback); }
  // From where its object is.
  void Init(int nodeCount, float damage, float linkRange);
  AttackObjectType attackObject() const override { return AttackObjectType::TrapWidget; }

  void OnCreate() override;
  void OnFixedStep() override;
  void OnFrame() override;
  void OnDestroy() override { StopEffects(); }

 private:
  // False when the chain is at its end.
  bool LinkNext();
  EnemyController* FindNext() const;
  void Step();
  void StopEffects();
  void Clear();

  Delegate<void(SceneObject&)> m_callback;
  Ref<ElementContainer> m_ec;
  std::vector<Ref<LineRenderer>> m_lineRenderers;
  std::vector<Ref<EnemyController>> m_linkedEnemies;
  std::vector<EffectHandle> m_effects;
  Vec3 m_currentPos;
  int m_nodeCount = 0, m_curNode = 0;
  float m_damage = 0, m_linkRange = 0;
  float m_timer = 0;  // until its next jump, or its end
  bool m_isInit = false;
  bool m_isLinking = false;
};

}  // namespace game
