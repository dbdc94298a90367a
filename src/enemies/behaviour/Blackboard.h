// The memory of a unit's tree: the block that every unit has, and those of its kind.
#pragma once

#include <memory>
#include <stdexcept>
#include <vector>

#include "enemies/behaviour/InternalBlackboardData.h"

namespace game {

class Blackboard {
 public:
  InternalBlackboardData& InternalData() { return m_internalData; }

  // The first block that is a T. It is added when there is none.
  template <class T>
  T& Get() {
    if (T* block = Find<T>()) return *block;
    if constexpr (std::is_abstract_v<T>)
      throw std::logic_error("The unit's kind has not added its block");
    else
      return static_cast<T&>(*m_blackboards.emplace_back(std::make_unique<T>()));
  }
  template <class T>
  bool Contain() const {
    return Find<T>() != nullptr;
  }

 private:
  template <class T>
  T* Find() const {
    for (const auto& block : m_blackboards)
      if (T* found = dynamic_cast<T*>(block.get())) return found;
    return nullptr;
  }

  InternalBlackboardData m_internalData;
  std::vector<std::unique_ptr<ABlackboardData>> m_blackboards;
};

}  // namespace game
