/*
 * Makes power objects from the saved ids of each trap and keeps the values that they set, by kind
 * of value and trap id. Init has to come before the Apply methods, since it fills the powers they
 * run and lets AddWorkingTrap take values. Clear drops the values and refuses new ones, but leaves
 * the powers in place until the next Init.
 */
#include "traps/powers/AdditionalPowerCollector.h"

#include "engine/base/Log.h"
#include "savedata/AdditionalConfigManager.h"
#include "savedata/GameDataTool.h"
#include "traps/powers/IAdditionalPower.h"

namespace game {

void AdditionalPowerCollector::Init() {
  m_trap2Additions.clear();
  m_workingValues.clear();
  m_isWorking = true;
  for (const int trapID : GameDataTool::GetHaveAdditionalTraps())
    for (const int powerID : GameDataTool::GetTrapAdditionalPower(trapID)) {
      const auto config = AdditionalConfigManager::Instance().GetConfig(powerID);
      const auto power = config ? IAdditionalPower::Make(config->BaseInfo.Processor) : nullptr;
      // A power without a config, a processor or a successful Init is logged and left out, and the
      // loop goes on with the others.
      if (power && power->Init(config))
        m_trap2Additions[trapID].push_back(power);
      else
        Log::Error("The trap {0} holds the power {1}, which is unknown.", trapID, powerID);
    }
}

void AdditionalPowerCollector::ApplyAll() {
  for (const auto& [trapID, powers] : m_trap2Additions) ApplyOneTrap(trapID);
}

void AdditionalPowerCollector::ApplyOneTrap(int trapID) {
  // Above 100 only the last two digits count, so 203 uses the powers of 3, as 103 does. 100 itself
  // stays 100.
  const int kind = trapID > 100 ? trapID % 100 : trapID;
  if (const auto* powers = m_trap2Additions.Find(kind))
    for (const auto& power : *powers) power->Apply(kind);
}

void AdditionalPowerCollector::Clear() {
  m_workingValues.clear();
  m_isWorking = false;
}

void AdditionalPowerCollector::AddWorkingTrap(TrapAdditionalRelative t, int trapBaseID, float value,
                                              bool isValueMul) {
  if (!m_isWorking) return;
  // A missing value starts at 1, so multiplying by 1.5 and then by 2 holds 3. A plain value
  // replaces whatever was there.
  float& held = m_workingValues.try_emplace({t, trapBaseID}, 1.0f).first->second;
  held = isValueMul ? held * value : value;
}

std::optional<float> AdditionalPowerCollector::CheckWorkingTrap(TrapAdditionalRelative t,
                                                                int trapBaseID) const {
  const auto found = m_workingValues.find({t, trapBaseID});
  // An empty result tells a value that was never set from one that is 0 or 1.
  return found == m_workingValues.end() ? std::nullopt : std::optional(found->second);
}

void AdditionalPowerCollector::RemoveWorkingTrap(TrapAdditionalRelative t, int trapBaseID) {
  m_workingValues.erase({t, trapBaseID});
}

}  // namespace game
