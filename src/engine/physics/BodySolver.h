// Moves the bodies that fall, bounce and roll by themselves, with Bullet's solver. It knows only them and the
// solid colliders next to them: the rest of the world costs it nothing.
#pragma once

#include <memory>

namespace engine {

class RigidBody;
struct PhysicsState;

class BodySolver {
 public:
  explicit BodySolver(PhysicsState& physics);
  ~BodySolver();

  void Add(RigidBody& body);
  void Remove(RigidBody& body);
  void Step();
  // Shows bodies that want it between their last two places, as far as the frame is past the last step.
  void Smooth();

 private:
  PhysicsState& m_physics;
  struct State;
  std::unique_ptr<State> m_state;
};

}  // namespace engine
