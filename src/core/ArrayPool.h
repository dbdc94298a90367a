#pragma once

#include <algorithm>
#include <deque>
#include <unordered_map>
#include <vector>

#include "core/TSingleton.h"

namespace game {

// Lends arrays of exactly the wanted length, so that work done in every frame doesn't allocate. One pool for
// each type.
template <class T>
class ArrayPool : public TSingleton<ArrayPool<T>> {
 public:
  // How many arrays of one length wait here.
  size_t MaxCacheLength = 16;

  // All its elements have their default value. Empty for a length below 0.
  std::vector<T> Get(int length) {
    if (length <= 0) return {};
    auto& spare = m_cache[static_cast<size_t>(length)];
    if (spare.empty()) return std::vector<T>(static_cast<size_t>(length));
    std::vector<T> array = std::move(spare.front());
    spare.pop_front();
    return array;
  }
  // Keeps only arrays of a length that has been asked for.
  void Recycle(std::vector<T>&& array) {
    const auto spare = m_cache.find(array.size());
    if (spare == m_cache.end() || spare->second.size() >= MaxCacheLength) return;
    std::fill(array.begin(), array.end(), T());
    spare->second.push_back(std::move(array));
  }

 private:
  friend class TSingleton<ArrayPool<T>>;
  ArrayPool() = default;
  std::unordered_map<size_t, std::deque<std::vector<T>>> m_cache;
};

}  // namespace game
