// What each element does to each material, and a way to see it.
#pragma once

#include <array>
#include <memory>
#include <string>

#include "core/ChemistryTypes.h"
#include "traps/chemistry/Materials.h"

namespace game {

// What a material tells, each thing once.
inline std::shared_ptr<std::string> Watch(MaterialBase& material) {
  const auto told = std::make_shared<std::string>();
  const auto note = [told](std::string word) {
    if (told->find(word) == std::string::npos) *told += (told->empty() ? "" : " ") + word;
  };
  material.OnBurn.Add([note](Fire*) { note("burns"); });
  material.OnExtinguish.Add([note] { note("out"); });
  material.OnPoison.Add([note](Poison&) { note("poisoned"); });
  material.OnEndPoison.Add([note] { note("cured"); });
  material.OnConductElectricity.Add([note](Electricity&) { note("conducts"); });
  material.OnElectricityStop.Add([note] { note("dead"); });
  material.OnFrozen.Add([note] { note("frozen"); });
  material.OnMelt.Add([note] { note("melts"); });
  material.OnMove.Add([note](TriggerState, Wind&) { note("moved"); });
  material.OnTemperature.Add([note](float degrees) {
    if (degrees != 0) note(degrees > 0 ? "warm" : "cold");
  });
  return told;
}

// What is told by metal, wood, a body, ice, and nothing, when they are movable.
inline constexpr std::pair<ElementType, std::array<const char*, 5>> kReactions[] = {
    {ElementType::Fire, {"warm", "burns warm", "warm burns", "warm", ""}},
    {ElementType::Water, {"warm", "", "warm", "warm", ""}},
    {ElementType::Ice, {"cold", "", "cold", "cold", ""}},
    {ElementType::Wind, {"moved", "moved", "moved", "moved", "moved"}},
    {ElementType::Poison, {"", "", "poisoned", "", ""}},
    {ElementType::Electricity, {"conducts", "", "conducts", "", ""}},
    {ElementType::Empty, {"", "", "", "", ""}},
};

}  // namespace game
