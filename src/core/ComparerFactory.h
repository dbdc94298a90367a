// How bindable properties tell whether a new value differs from the old one.
#pragma once

#include <string>
#include <vector>

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game {

// 0 for equal, below 0 for "comes before". Types without an order give 1 for any difference.
template <class T>
using Comparer = int (*)(const T& x, const T& y);

// The comparers; the one that fits best is taken.
namespace comparers {

template <class T>
int Compare(const T& x, const T& y) {
  return x == y ? 0 : 1;
}
inline int Compare(const int& x, const int& y) { return x < y ? -1 : x > y; }
// A growing value always differs; one that shrinks by less than 1e-5 doesn't.
inline int Compare(const float& x, const float& y) { return x < y ? -1 : x - y >= 0.00001f; }
inline int Compare(const std::string& x, const std::string& y) { return x.compare(y); }
// To the last bit, which == isn't for vectors.
inline int Compare(const Vec3& x, const Vec3& y) { return x.x != y.x || x.y != y.y || x.z != y.z; }
template <class T>
int Compare(const std::vector<T>& x, const std::vector<T>& y) {
  if (x.size() != y.size()) return x.size() < y.size() ? -1 : 1;
  return x == y ? 0 : -1;
}

}  // namespace comparers

struct ComparerFactory {
  template <class T>
  static Comparer<T> GetComparer() {
    return [](const T& x, const T& y) { return comparers::Compare(x, y); };
  }
};

}  // namespace game
