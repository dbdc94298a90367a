#pragma once

#include <deque>

#include "core/Game.h"

namespace game {

// A list open at both ends, which gives default values when it is empty.
template <class T>
class Deque {
 public:
  bool IsEmpty() const { return m_items.empty(); }
  void Clear() { m_items.clear(); }
  void PushFront(T item) { m_items.push_front(std::move(item)); }
  void PushBack(T item) { m_items.push_back(std::move(item)); }
  T PeekFront() const { return IsEmpty() ? T() : m_items.front(); }
  T PeekBack() const { return IsEmpty() ? T() : m_items.back(); }
  T PopFront() {
    T item = PeekFront();
    if (!IsEmpty()) m_items.pop_front();
    return item;
  }
  T PopBack() {
    T item = PeekBack();
    if (!IsEmpty()) m_items.pop_back();
    return item;
  }

 private:
  std::deque<T> m_items;
};

}  // namespace game
