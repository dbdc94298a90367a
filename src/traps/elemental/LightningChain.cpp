/*
 * Init tries the first strike at once, then OnFixedStep counts m_timer down and calls Step for
 * further links. When LinkNext fails, because nobody is in reach, the node limit is met or a
 * victim died, the chain is held for a moment and Clear hands its object to the callback.
 * m_currentPos carries the place of the last strike over to the next search, while OnFrame redraws
 * the lines.
 */
#include "traps/elemental/LightningChain.h"

#include "enemies/AreaQueries.h"
#include "enemies/EnemyController.h"
#include "engine/physics/Physics.h"
#include "engine/picture/LineRenderer.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Time.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/SharedEffects.h"
#include "traps/TrapTools.h"
#include "traps/chemistry/ElementContainer.h"
#include "traps/chemistry/MaterialContainer.h"

namespace game {

REGISTER_CLASS(LightningChain)

void LightningChain::OnCreate() {
  for (LineRenderer* line : Owner().GetAllInChildren<LineRenderer>(true)) m_lineRenderers.emplace_back(line);
  m_ec = GetComponentInChildren<ElementContainer>(true);
  m_ec->SetActive(false);  // it reaches only whom the chain strikes
}

void LightningChain::Init(int nodeCount, float damage, float linkRange) {
  m_nodeCount = nodeCount;
  m_damage = damage;
  m_linkRange = linkRange;
  m_isInit = true;
  m_currentPos = GetTransform().Position();
  m_curNode = 0;
  Step();
}

void LightningChain::Step() {
  m_isLinking = LinkNext();
  // With 3 nodes, enough victims and the default times, strikes fall at 0, 0.15 and 0.3 seconds.
  // The Step at 0.45 finds the limit reached, and Clear follows at about 0.65.
  m_timer = m_isLinking ? m_linkInterval : m_holdDuration;
}

void LightningChain::OnFixedStep() {
  if (!m_isInit || (m_timer -= Time::Delta()) > 0) return;
  m_isLinking ? Step() : Clear();
}

EnemyController* LightningChain::FindNext() const {
  static const int terrain = Layers::Mask({"Terrain"});
  EnemyController* nearest = nullptr;
  float least = std::numeric_limits<float>::infinity();
  for (EnemyController* enemy : CircleCollection::Collect(m_currentPos, m_linkRange)) {
    const Vec3 way = enemy->Center() - m_currentPos;
    if (way.LengthSquared() >= least || std::count(m_linkedEnemies.begin(), m_linkedEnemies.end(), enemy))
      continue;
    // The first strike ignores walls, later ones need a line free of terrain. A zero way gives the
    // ray no direction, so such an enemy counts as reachable.
    if (m_curNode > 0 && way != Vec3() && Physics::Raycast(m_currentPos, way, way.Length(), terrain))
      continue;
    least = way.LengthSquared();
    nearest = enemy;
  }
  return nearest;
}

bool LightningChain::LinkNext() {
  EnemyController* enemy = m_curNode < m_nodeCount ? FindNext() : nullptr;
  if (!enemy) return false;
  Transform& body = enemy->GetTransform();
  // This needs m_currentPos to be still the previous victim's place, so it must come before the
  // next line. The first victim has nobody to be pulled to.
  if (m_curNode > 0) enemy->Shifted(LevelWay(body.Position(), m_currentPos).Normalized(), 0.15f, false, this);
  m_currentPos = enemy->Center();
  m_effects.push_back(EffectManager::Instance().Play(SharedEffect::kElectricSpark,
                                                     {.pos = m_currentPos,
                                                      .rotation = Quat(),
                                                      .scale = Vec3::One() * 0.33f,
                                                      .parent = &body,
                                                      .offset = m_currentPos - body.Position()}));
  // A victim who dies here is not added to the list, so no line is drawn to him, though his spark
  // is already in m_effects and is stopped with the others.
  if (enemy->GetDamage(m_damage, this)) return false;
  if (auto* container = enemy->GetComponentInChildren<MaterialContainer>())
    m_ec->React(container->Material());
  m_linkedEnemies.emplace_back(enemy);
  ++m_curNode;
  return true;
}

void LightningChain::OnFrame() {
  // Enemies can die or vanish between links. They must go before the loop below asks for their
  // centres; the line then joins their neighbours directly.
  std::erase_if(m_linkedEnemies, [](const auto& enemy) { return !enemy || enemy->IsDead(); });
  for (const auto& line : m_lineRenderers) {
    line->SetPointCount(m_linkedEnemies.size());
    for (size_t i = 0; i < m_linkedEnemies.size(); ++i) line->SetPoint(i, m_linkedEnemies[i]->Center());
  }
}

void LightningChain::StopEffects() {
  for (EffectHandle& effect : std::exchange(m_effects, {})) effect.Stop();
}

void LightningChain::Clear() {
  m_isInit = false;
  StopEffects();
  m_linkedEnemies.clear();
  for (const auto& line : m_lineRenderers) line->SetPointCount(0);
  Owner().SetActive(false);
  // The callback comes last, when the chain is already reset, and is taken out before the call. It
  // therefore has to be registered again for another run.
  if (const auto callback = std::exchange(m_callback, nullptr)) callback(Owner());
}

}  // namespace game
