#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/base/Delegate.h"

namespace game {

// Functions that are called together at a fixed rate by whoever ticks them.
class UpdateFuncRecord {
 public:
  explicit UpdateFuncRecord(int fps) : UpdateFuncRecord(1.0f / static_cast<float>(fps)) {}
  explicit UpdateFuncRecord(float updateTime) : UpdateTime(updateTime) {}

  void AddUpdateFunc(Delegate<void(float elapsed)> func) { m_updateFuncs.push_back(std::move(func)); }
  void Tick(float dt) {
    m_timer += dt;
    if (m_timer < UpdateTime / timeScale) return;
    const auto funcs = m_updateFuncs;
    for (const auto& func : funcs) func(m_timer);
    m_timer = 0;
  }

  float UpdateTime;  // seconds
  float timeScale = 1;

 private:
  float m_timer = 0;
  std::vector<Delegate<void(float)>> m_updateFuncs;
};

}  // namespace game
