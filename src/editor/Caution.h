// Before something is lost, the first attempt only warns of it. The same one again is sure.
#pragma once

#include <string>
#include <utility>

#include "engine/base/Delegate.h"

namespace game {

class Caution {
 public:
  bool IsSure(const std::string& action, const std::string& warning,
              const Delegate<void(const std::string&)>& warn);
  // Who does something else after a warning has changed his mind.
  void Begin(const std::string& action);

 private:
  std::pair<std::string, std::string> m_warned;  // of which action, and how
  float m_warnedAt = 0;
};

}  // namespace game
