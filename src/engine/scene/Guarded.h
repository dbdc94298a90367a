// For the parts of the engine that call hooks of components.
#pragma once

namespace engine {
class Component;
}

namespace engine::detail {

void LogHookError(const Component& component, const char* hook);

// Runs a hook; what it throws is logged and ends only it.
template <class Call>
void Guarded(const Component& component, const char* hook, Call&& call) {
  try {
    call();
  } catch (...) {
    LogHookError(component, hook);
  }
}

}  // namespace engine::detail
