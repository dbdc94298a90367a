#include "engine/physics/BodySolver.h"

#include <btBulletDynamicsCommon.h>

#include <map>

#include "engine/physics/Collider.h"
#include "engine/physics/PhysicsState.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/ToBullet.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"

namespace engine {

namespace {

constexpr float kGravity = 9.81f;
// Bullet multiplies the values of the two that meet; what stands in the way has 1 for both.
constexpr float kBounce = 0.3f, kFriction = 0.6f;
constexpr float kSmallest = 0.01f;  // half the size of the smallest part that Bullet gets to see

Vec3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }

// A shape as Bullet wants it, around its own centre.
using Solid = std::unique_ptr<btCollisionShape>;

Solid MakeSolid(const Shape& shape) {
  if (shape.kind == Shape::Kind::Capsule)
    return std::make_unique<btCapsuleShape>(std::max(shape.radius, kSmallest), 2 * shape.half.Length());
  btVector3 extents = ToBullet(shape.extents);
  extents.setMax({kSmallest, kSmallest, kSmallest});
  return std::make_unique<btBoxShape>(extents);
}

btTransform PlaceOf(const Shape& shape) {
  btTransform place(btMatrix3x3::getIdentity(), ToBullet(shape.center));
  if (shape.kind == Shape::Kind::Box) {
    const Vec3 &x = shape.axes[0], &y = shape.axes[1], &z = shape.axes[2];
    place.setBasis({x.x, y.x, z.x, x.y, y.y, z.y, x.z, y.z, z.z});
  } else if (shape.half.LengthSquared() > 0) {
    place.setRotation(shortestArcQuat({0, 1, 0}, ToBullet(shape.half.Normalized())));
  }
  return place;
}

// Whether two shapes differ in nothing but their place, to the eye.
bool HaveSameSize(const Shape& a, const Shape& b) {
  const auto size = [](const Shape& shape) {
    return shape.kind == Shape::Kind::Box ? shape.extents : Vec3(shape.radius, shape.half.Length());
  };
  return a.kind == b.kind && (size(a) - size(b)).Length() <= 0.01f * size(a).Length();
}

// Which pairs Bullet looks at. Each object carries its layer as a number.
struct Filter : btOverlapFilterCallback {
  const int* ignored = nullptr;
  bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override {
    const auto& one = *static_cast<btCollisionObject*>(a->m_clientObject);
    const auto& other = *static_cast<btCollisionObject*>(b->m_clientObject);
    if (one.isStaticOrKinematicObject() && other.isStaticOrKinematicObject()) return false;
    return !Layers::Has(ignored[one.getUserIndex()], other.getUserIndex());
  }
};

// A body that moves by itself.
struct Mover {
  RigidBody* body;
  float mass = 0;  // as of when the object was made, like the shapes of its solid colliders
  std::vector<Shape> shapes;
  std::vector<Solid> solids;
  btCompoundShape whole;
  std::unique_ptr<btRigidBody> object;
  btTransform center;  // of the mass, as seen from the transform

  // For a body that is to be seen moving smoothly: its last two places, and the transform's version when it
  // was last put between them.
  btTransform before, after;
  unsigned shownAs = 0;
};

// A solid collider that stands in the way of one.
struct Obstacle {
  Shape shape;
  Solid solid;
  std::unique_ptr<btRigidBody> object;
  bool isNear = false;
};

// Where the last step left the body, unless somebody else has moved it since.
btTransform PlaceOf(const Mover& mover) {
  const Transform& transform = mover.body->GetTransform();
  if (mover.shownAs != 0 && mover.shownAs == transform.WorldVersion()) return mover.after;
  const Quat r = transform.Rotation();
  return btTransform({r.x, r.y, r.z, r.w}, ToBullet(transform.Position()));
}

void Place(Transform& transform, const btTransform& pose) {
  const btQuaternion r = pose.getRotation();
  transform.SetPositionAndRotation(FromBullet(pose.getOrigin()), {r.x(), r.y(), r.z(), r.w()});
}

// What Bullet does with a body that nothing touches, at a fraction of the time that its world takes.
void Fly(btRigidBody& object) {
  const float step = Time::FixedDelta();
  object.setLinearVelocity(object.getLinearVelocity() + object.getGravity() * step);
  object.setAngularVelocity(object.getAngularVelocity() + object.computeGyroscopicImpulseImplicit_Body(step));
  btTransform next;
  object.predictIntegratedTransform(step, next);
  object.setWorldTransform(next);
}

std::unique_ptr<btRigidBody> MakeObject(float mass, btCollisionShape& shape, int layer) {
  btVector3 inertia(0, 0, 0);
  if (mass > 0) shape.calculateLocalInertia(mass, inertia);
  btRigidBody::btRigidBodyConstructionInfo info(mass, nullptr, &shape, inertia);
  info.m_restitution = mass > 0 ? kBounce : 1;
  info.m_friction = mass > 0 ? kFriction : 1;
  auto object = std::make_unique<btRigidBody>(info);
  object->setUserIndex(layer);
  // What a body rests on may go at any time: none ever sleeps.
  object->setActivationState(DISABLE_DEACTIVATION);
  if (mass == 0) object->setCollisionFlags(btCollisionObject::CF_KINEMATIC_OBJECT);
  return object;
}

struct Bullet {
  explicit Bullet(const int* ignored) {
    filter.ignored = ignored;
    broadphase.getOverlappingPairCache()->setOverlapFilterCallback(&filter);
  }
  static btDefaultCollisionConstructionInfo SmallPools() {
    btDefaultCollisionConstructionInfo info;
    info.m_defaultMaxPersistentManifoldPoolSize = info.m_defaultMaxCollisionAlgorithmPoolSize = 256;
    return info;
  }
  Filter filter;
  btDefaultCollisionConfiguration configuration{SmallPools()};
  btCollisionDispatcher dispatcher{&configuration};
  btDbvtBroadphase broadphase;
  btSequentialImpulseConstraintSolver solver;
  btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};
};

}  // namespace

struct BodySolver::State {
  std::vector<std::unique_ptr<Mover>> movers;
  std::map<int, Obstacle> obstacles;  // by the collider's id
  float steppedAt = 0;
  std::unique_ptr<Bullet> bullet;  // none before anything falls

  void Prepare(Mover& mover, const PhysicsState& physics);
  void Rebuild(Mover& mover, std::vector<Shape> shapes);
  void Block(Collider& collider);
};

BodySolver::BodySolver(PhysicsState& physics) : m_physics(physics), m_state(std::make_unique<State>()) {}
BodySolver::~BodySolver() = default;

void BodySolver::Add(RigidBody& body) {
  m_state->movers.push_back(std::make_unique<Mover>());
  m_state->movers.back()->body = &body;
}

void BodySolver::Remove(RigidBody& body) {
  std::erase_if(m_state->movers, [&](const auto& mover) {
    if (mover->body != &body) return false;
    if (mover->object && mover->object->isInWorld())
      m_state->bullet->world.removeRigidBody(mover->object.get());
    return true;
  });
}

void BodySolver::State::Rebuild(Mover& mover, std::vector<Shape> shapes) {
  while (mover.whole.getNumChildShapes() > 0) mover.whole.removeChildShapeByIndex(0);
  mover.solids.clear();
  mover.shapes = std::move(shapes);
  mover.mass = mover.body->Mass();

  const btTransform pose = PlaceOf(mover);
  btVector3 middle = mover.shapes.empty() ? pose.getOrigin() : btVector3(0, 0, 0);
  for (const Shape& shape : mover.shapes)
    middle += ToBullet(shape.center) / static_cast<float>(mover.shapes.size());
  mover.center.setIdentity();
  mover.center.setOrigin(pose.invXform(middle));
  const btTransform toCenter = (pose * mover.center).inverse();
  for (const Shape& shape : mover.shapes) {
    mover.solids.push_back(MakeSolid(shape));
    mover.whole.addChildShape(toCenter * PlaceOf(shape), mover.solids.back().get());
  }
  if (mover.object) {
    // What shrinks does this in every step: to take it out and in again, Bullet would search all its pairs.
    btVector3 inertia;
    mover.whole.calculateLocalInertia(mover.mass, inertia);
    mover.object->setMassProps(mover.mass, inertia);
    return;
  }
  mover.object = MakeObject(mover.mass, mover.whole, mover.body->Owner().Layer());
}

void BodySolver::State::Block(Collider& collider) {
  const Shape& shape = collider.GetShape();
  Obstacle& obstacle = obstacles[collider.InstanceId()];
  obstacle.isNear = true;
  const btTransform place = PlaceOf(shape);
  if (!obstacle.object || !HaveSameSize(shape, obstacle.shape)) {
    if (obstacle.object) bullet->world.removeRigidBody(obstacle.object.get());
    obstacle.shape = shape;
    obstacle.solid = MakeSolid(shape);
    obstacle.object = MakeObject(0, *obstacle.solid, collider.Owner().Layer());
    obstacle.object->setWorldTransform(place);
    obstacle.object->setInterpolationWorldTransform(place);
    bullet->world.addRigidBody(obstacle.object.get());
  }
  // Bullet takes the way from its last place as its speed, and pushes with it.
  obstacle.object->setWorldTransform(place);
}

// Brings Bullet's object up to date, and all that may come into its way.
void BodySolver::State::Prepare(Mover& mover, const PhysicsState& physics) {
  RigidBody& body = *mover.body;
  std::vector<Shape> shapes;
  std::vector<Bounds> near;
  const float reach = body.Velocity().Length() * Time::FixedDelta() + 0.1f;
  for (Collider* collider : body.Owner().GetAllInChildren<Collider>()) {
    if (!collider->IsEnabled() || collider->IsTrigger() || collider->Body() != &body) continue;
    shapes.push_back(collider->GetShape());
    near.push_back(collider->Bounds());
    near.back().extents += Vec3::One() * reach;
  }
  const bool same =
      mover.mass == body.Mass() &&
      std::equal(shapes.begin(), shapes.end(), mover.shapes.begin(), mover.shapes.end(), HaveSameSize);
  if (!same) Rebuild(mover, std::move(shapes));

  mover.before = PlaceOf(mover);
  mover.object->setWorldTransform(mover.before * mover.center);
  mover.object->setInterpolationWorldTransform(mover.before * mover.center);
  mover.object->setLinearVelocity(ToBullet(body.Velocity()));
  mover.object->setAngularVelocity(ToBullet(body.AngularVelocity() * kDegreesToRadians));
  const int stopping = ~physics.ignored[body.Owner().Layer()];
  bool isAlone = true;
  for (const Bounds& bounds : near) {
    physics.VisitNear(bounds, stopping, [&](Collider& other) {
      const RigidBody* otherBody = other.Body();
      if (other.IsTrigger() || otherBody == &body) return;
      isAlone = false;
      if (!otherBody || !otherBody->IsFalling()) Block(other);
    });
  }
  if (isAlone == mover.object->isInWorld()) {
    if (isAlone)
      bullet->world.removeRigidBody(mover.object.get());
    else
      bullet->world.addRigidBody(mover.object.get());
  }
  mover.object->setGravity({0, body.UsesGravity() ? -kGravity : 0, 0});  // the world has one of its own
}

void BodySolver::Step() {
  State& state = *m_state;
  if (state.movers.empty() && state.obstacles.empty()) return;
  if (!state.bullet) state.bullet = std::make_unique<Bullet>(m_physics.ignored);
  m_physics.Update();
  for (auto& [id, obstacle] : state.obstacles) obstacle.isNear = false;
  for (const auto& mover : state.movers) state.Prepare(*mover, m_physics);
  std::erase_if(state.obstacles, [&](auto& entry) {
    if (entry.second.isNear) return false;
    state.bullet->world.removeRigidBody(entry.second.object.get());
    return true;
  });
  state.bullet->world.stepSimulation(Time::FixedDelta(), 0);
  state.steppedAt = Time::Now();
  for (const auto& mover : state.movers) {
    if (!mover->object->isInWorld()) Fly(*mover->object);
    RigidBody& body = *mover->body;
    mover->after = mover->object->getWorldTransform() * mover->center.inverse();
    Place(body.GetTransform(), mover->after);
    mover->shownAs = body.GetTransform().WorldVersion();
    body.SetVelocity(FromBullet(mover->object->getLinearVelocity()));
    body.SetAngularVelocity(FromBullet(mover->object->getAngularVelocity()) * kRadiansToDegrees);
  }
}

void BodySolver::Smooth() {
  const float share = Clamp01((Time::Now() - m_state->steppedAt) / Time::FixedDelta());
  for (const auto& mover : m_state->movers) {
    Transform& transform = mover->body->GetTransform();
    const bool isUntouched = mover->shownAs == transform.WorldVersion();
    if (!mover->body->IsSmooth() || !isUntouched) continue;
    const btQuaternion rotation = mover->before.getRotation().slerp(mover->after.getRotation(), share);
    Place(transform, btTransform(rotation, mover->before.getOrigin().lerp(mover->after.getOrigin(), share)));
    mover->shownAs = transform.WorldVersion();
  }
}

}  // namespace engine
