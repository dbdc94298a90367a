// Links a unit and its material. What elements do to the material happens to the unit, and when that has run
// out in the unit, the material lets go of it too. It also shows cold and electric shocks on the body.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "core/ChemistryTypes.h"
#include "enemies/UnitEffects.h"
#include "engine/scene/Object.h"
#include "fx/effects/EffectHandle.h"

namespace game {

class Electricity;
class ElementBase;
class EnemyController;
class Fire;
class MaterialContainer;
class Poison;
class Wind;

class EnemyChemistryReceiver {
 public:
  // Without both it stays unbound, and then does nothing at all.
  void Bind(EnemyController* controller, MaterialContainer* container);
  void SetActive(bool active);
  void ResetMaterialContainer();
  // When the unit goes.
  void Clear();

 private:
  struct Skin {
    Ref<Renderer> renderer;
    std::shared_ptr<Material> base, electric;
  };

  // From the material.
  void OnConductElectricity(Electricity& electricity);
  void OnElectricityStop();
  void OnBurn(Fire* fire);
  void OnExtinguish();
  void OnTemperature(float temperature);
  void OnPoison(Poison& poison);
  void OnEndPoison();
  void OnFrozen();
  void OnMelt();
  void OnMove(TriggerState triggerState, Wind& wind);
  void OnAttachElement(ElementBase& element);
  template <class Connect>
  void ForMaterialEvents(const Connect& connect);
  void Explode();

  // From the unit.
  template <class Role>
  Role* MaterialAs() const;
  void Extinguish();
  void Melt();
  void EndPoison();
  void Electric(bool isStart);

  void ShowElectricLook();
  void RemoveElectricLook();
  // The share of the body that has broken off, and has to stay hidden.
  float BrokenShare() const;

  EnemyController* m_enemyController = nullptr;  // its owner: with a Ref they would keep each other
  Ref<MaterialContainer> m_materialContainer;
  std::vector<Skin> m_skins;
  std::shared_ptr<ElementBase> m_poison;  // that reached it last
  float m_lastTemperature = 0;
  std::optional<EffectHandle> m_electricBurstEffect;
  BodyLook m_iceSkin;
};

}  // namespace game
