#include "fx/tweens/TweenMotion.h"

namespace game {

Quat Between(Quat a, Quat b, float t) {
  // A rotation has two signs; the nearer one gives the shorter way.
  if (a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w < 0) b = {-b.x, -b.y, -b.z, -b.w};
  return Quat{Between(a.x, b.x, t), Between(a.y, b.y, t), Between(a.z, b.z, t), Between(a.w, b.w, t)}
      .Normalized();
}

Direction Between(Direction a, Direction b, float t) { return {SlerpUnclamped(a.vector, b.vector, t)}; }

TweenMotion FollowPath(std::function<Vec3(float)> path, std::function<void(Vec3)> set) {
  return [path = std::move(path), set = std::move(set)](float progress) {
    set(Between(path(0), path(progress), progress));
  };
}

}  // namespace game
