// A list of which the last added is taken first. Archives tell it from an ordinary list.
#pragma once

#include <vector>

#include "engine/base/Reflection.h"

namespace game {

template <class T>
class Stack : public std::vector<T> {
 public:
  using std::vector<T>::vector;
};

}  // namespace game

template <class T>
struct engine::detail::Shape<game::Stack<T>> {
  static void Describe(TypeInfo& info) {
    DescribeList<game::Stack<T>>(info);
    info.name = "stack";
  }
};
