// Runs the sandbox in which designers try traps. So far only what traps call: the sandbox comes later.
#pragma once

#include "core/TMonoSingleton.h"
#include "traps/TrapInfoConfigManager.h"

namespace game {

class TrapBase;

class TrapTestManager : public TSceneSingleton<TrapTestManager> {
 public:
  void AddTrapTestInfoView(TrapBase& /*trap*/) {}
  void RemoveTrapTestInfoView(TrapBase& /*trap*/) {}
  // With the damage that the designer has given it.
  TrapInfoConfigManager::Config GetTrapInfo(int id) { return TrapInfoConfigManager::Instance().GetConfig(id); }
};

}  // namespace game
