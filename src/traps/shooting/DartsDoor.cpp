/*
 * Throws a dart with each attack and passes it, even when there is none, to KeepInTheAir, which
 * ends the oldest flight beyond BulletIimit.
 */
#include "traps/shooting/DartsDoor.h"

#include "config/AudioType.h"

namespace game {

REGISTER_CLASS(DartsDoor)
REGISTER_ASSET(TrapInfo_DartsDoor)

void DartsDoor::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  const auto& config = Config<TrapInfo_DartsDoor>();
  KeepInTheAir(
      ThrowDart("Traps/Widget/Dart-Lv{0}.prefab", static_cast<float>(config.LifeTime), config.Damage),
      config.BulletIimit);
  PlaySound(AudioType::trap_hit_metal_out);
}

}  // namespace game
