// The enabled components of one class, for the engine's parts that give each its turn in a frame.
#pragma once

#include <cstddef>
#include <vector>

namespace engine {

// Components enter it in OnEnable and leave it in OnDisable, also while it is walked. Whoever owns the list
// clears it when the world is reset.
template <class T>
class ActiveList {
 public:
  void Add(T& component) { m_components.push_back(&component); }
  void Remove(T& component) {
    for (T*& entry : m_components)
      if (entry == &component) entry = nullptr;
  }
  void Clear() { m_components.clear(); }

  // Those that come in during the walk have their first turn in the next one.
  template <class Visit>
  void Walk(Visit&& visit) {
    const size_t count = m_components.size();
    for (size_t i = 0; i < count && i < m_components.size(); ++i)
      if (m_components[i]) visit(*m_components[i]);
    std::erase(m_components, nullptr);
  }

 private:
  std::vector<T*> m_components;
};

}  // namespace engine
