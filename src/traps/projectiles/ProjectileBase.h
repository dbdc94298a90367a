// Something that a trap shoots straight ahead. Winds turn it, portals carry it, and some thieves swallow it.
// What it does to whom it meets is its subclass's business. Its objects are pooled.
#pragma once

#include <optional>
#include <string>

#include "core/ChemistryTypes.h"
#include "core/roles/IPortable.h"
#include "engine/scene/SceneObject.h"

namespace game {

class MaterialContainer;
class TrapBase;
class Wind;

class ProjectileBase : public Component, public IPortable {
 public:
  Ref<Transform> Model;  // turns softly when the flight turns at once
  FIELDS(ProjectileBase, Model)

  std::string PoolKey;  // the trap manager's pool that it came from

  // The launch, after the trap has put it in place and before it is switched on.
  void SetTrapParent(TrapBase& trap, float LifeTime, float damage);
  // It belongs to a trap that is only shown.
  void SetOnOverviewState() { m_isInOverview = true; }
  // It flies.
  bool Active() const { return m_isActive; }
  // Holds it, with its lifetime, or lets it fly on.
  virtual void SetActive(bool active);
  // Ends the flight. Subclasses then hand its object back.
  virtual void Destroy();

  Transform* PortableTransform() override { return IsAlive() ? &GetTransform() : nullptr; }
  bool Enter() override;
  void Exit(Vec3 forwardDir, Quat rotation) override;

  void OnCreate() override;
  void OnFixedStep() override;

 protected:
  virtual void Init();
  virtual void OnMove(TriggerState triggerState, Wind& wind);

  // It may have been sold or upgraded since: then only its own fields and operations can be used.
  Ref<TrapBase> m_trap;
  Vec3 m_velocity;
  float m_originIntensity = 0;  // its speed at the launch
  float m_damage = 0;
  bool m_firstCollideWithWall = false;  // ends the flight in the next step
  bool m_isInOverview = false;

 private:
  struct Turn {
    Vec3 from, to;
    float timer = 0;
  };

  void TurnDir(Vec3 targetDir);
  void UpdateDirection();
  void EndTurn();
  void OnReverseDirection();

  Ref<MaterialContainer> m_materialContainer;
  bool m_isActive = false;
  float m_lifeTime = 0;
  float m_lifeTimer = 0;
  std::optional<Turn> m_turn;
  std::optional<float> m_reverseTimeStamp;
};

}  // namespace game
