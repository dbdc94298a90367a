#pragma once

#include <deque>
#include <memory>

#include "core/Game.h"

namespace game {

// Keeps up to a number of plain objects for the next use, as they are.
template <class T>
class ObjectPool {
 public:
  explicit ObjectPool(int count) : m_count(static_cast<size_t>(count)) {
    for (int i = 0; i < count; ++i) m_pool.push_back(std::make_unique<T>());
  }

  std::unique_ptr<T> Pop() {
    if (m_pool.empty()) return std::make_unique<T>();
    auto object = std::move(m_pool.front());
    m_pool.pop_front();
    return object;
  }
  void Push(std::unique_ptr<T> object) {
    if (object && m_pool.size() < m_count) m_pool.push_back(std::move(object));
  }

 private:
  std::deque<std::unique_ptr<T>> m_pool;
  size_t m_count;
};

}  // namespace game
