// Draws from lists. Each takes one number from the shared generator.
#pragma once

#include <algorithm>
#include <functional>

#include "core/Game.h"
#include "engine/base/Random.h"

namespace game {

// The list isn't empty.
template <class List>
auto& AnyOf(List& list) {
  return list[static_cast<size_t>(Random::Range(0, static_cast<int>(list.size())))];
}

// Each unit of weight is a ticket. The list's end, and no number is taken, when there are none.
template <class List, class Weight>
auto DrawByWeight(List& list, const Weight& weightOf) {
  int total = 0;
  for (const auto& entry : list) total += std::invoke(weightOf, entry);
  if (total <= 0) return list.end();
  int ticket = Random::Range(0, total);
  return std::ranges::find_if(
      list, [&](const auto& entry) { return (ticket -= std::invoke(weightOf, entry)) < 0; });
}

}  // namespace game
