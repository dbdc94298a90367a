// Shows with particles that a material burns, conducts or is poisoned.
#pragma once

#include <optional>

#include "engine/scene/Transform.h"
#include "fx/effects/EffectHandle.h"

namespace game {

class Electricity;
class Fire;
class MaterialBase;
class Poison;

class PresentationContainer {
 public:
  // Without a root an effect plays on the container; 0 is the usual effect.
  struct OverrideSetting {
    Ref<Transform> OverrideBurnEffectRoot;
    int OverrideBurnEffectID = 0;
    Ref<Transform> OverrideElectricEffectRoot;
    int OverrideElectricEffectID = 0;
    int OverridePoisonEffectID = 0;
    FIELDS(OverrideSetting, OverrideBurnEffectRoot, OverrideBurnEffectID, OverrideElectricEffectRoot,
           OverrideElectricEffectID, OverridePoisonEffectID)
  };

  void Init(MaterialBase& material, Transform& obj, OverrideSetting setting);
  void Clear();

 private:
  using Shown = std::optional<EffectHandle>;

  void OnBurn(Fire* fire);
  void OnExtinguish() { Hide(m_fireEffect); }
  void OnElectricity(Electricity& electricity);
  void OnElectricityStop() { Hide(m_electricityEffect); }
  void OnPoison(Poison& poison);
  void OnEndPoison() { Hide(m_poisonEffect); }
  void Show(Shown& shown, int effectID, Transform* root);
  static void Hide(Shown& shown);

  MaterialBase* m_material = nullptr;
  Ref<Transform> m_containObject;
  OverrideSetting m_overrideSetting;
  Shown m_fireEffect, m_electricityEffect, m_poisonEffect;
};

}  // namespace game
