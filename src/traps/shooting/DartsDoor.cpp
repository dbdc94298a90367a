#include "traps/shooting/DartsDoor.h"

#include "config/AudioType.h"
#include "traps/projectiles/ProjectileBase.h"

namespace game {

REGISTER_CLASS(DartsDoor)
REGISTER_ASSET(TrapInfo_DartsDoor)

void DartsDoor::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  const auto& config = Config<TrapInfo_DartsDoor>();
  ProjectileBase* dart = ThrowDart("Traps/Widget/Dart-Lv{0}.prefab", static_cast<float>(config.LifeTime));
  if (!dart) return;
  std::erase(m_activeList, nullptr);
  m_activeList.emplace_back(dart);
  const float limit = m_isInOverview ? 3 : config.BulletIimit;
  if (static_cast<float>(m_activeList.size()) > limit) m_activeList.front()->Destroy();
  PlaySound(AudioType::trap_hit_metal_out);
}

void DartsDoor::DestroyDart(ProjectileBase& dart) { std::erase(m_activeList, &dart); }

}  // namespace game
