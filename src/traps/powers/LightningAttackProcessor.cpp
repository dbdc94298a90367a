/*
 * Counts the attacks of a trap and, when the count is full, takes a chain from the pool, sets it
 * above the trap and starts it. SetData has to come first, since a limit of 0 lets no attack pass
 * without a chain.
 */
#include "traps/powers/LightningAttackProcessor.h"

#include "traps/TrapBase.h"
#include "traps/TrapManager.h"
#include "traps/TrapTools.h"
#include "traps/elemental/LightningChain.h"

namespace game {

namespace {
constexpr char kChainTemplate[] = "Traps/Widget/LightningChain.prefab";
}

void LightningAttackProcessor::SetData(int attackTimes, int chainNodeCount, float damage, float linkRange) {
  m_attackTimes = attackTimes;
  m_chainNodeCount = chainNodeCount;
  m_damage = damage;
  m_linkRange = linkRange;
}

void LightningAttackProcessor::Execute(TrapBase& trap) {
  if (++m_times < m_attackTimes) return;
  // With a limit of 3, the third attack gets here. The count restarts even if no chain can be had.
  m_times = 0;
  auto* chain = PopWidget<LightningChain>(kChainTemplate);
  if (!chain) return;
  chain->Owner().SetActive(true);
  chain->GetTransform().SetPosition(trap.GetTransform().Position() + Vec3(0, 0.5f, 0));
  chain->RegisterClearEvent([](SceneObject& used) { TrapManager::Recycle(kChainTemplate, used); });
  chain->Init(m_chainNodeCount, m_damage, m_linkRange);
}

}  // namespace game
