/*
 * Reads the default shock from the chemistry table as duration, shock duration and probability;
 * with fewer than three values all stay zero.
 */
#include "traps/chemistry/ElementBuffData.h"

#include "config/EffectTables.h"

namespace game {

ElectricBuffData ElectricBuffData::Default() {
  const std::vector<float>& values = ChemicalSystemConfig::Get().DefualtElectricParams;
  if (values.size() < 3) return {};
  ElectricBuffData shock;
  shock.Duration = values[0];
  shock.ShockDuration = values[1];
  shock.Probability = values[2];
  return shock;
}

}  // namespace game
