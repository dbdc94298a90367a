// What a map holds under a key; a key that it lacks counts as the given value.
#pragma once

#include <type_traits>

#include "engine/base/OrderedMap.h"

namespace game {

template <class K, class V>
V ValueOf(const engine::OrderedMap<K, V>& map, const std::type_identity_t<K>& key,
          std::type_identity_t<V> absent = {}) {
  const V* value = map.Find(key);
  return value ? *value : absent;
}

}  // namespace game
