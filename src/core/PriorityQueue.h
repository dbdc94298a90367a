#pragma once

#include <algorithm>
#include <functional>
#include <vector>

#include "core/Game.h"
#include "engine/base/Log.h"

namespace game {

// A binary heap that gives the smallest entry first, and whose entries can be found and changed. Which of
// several equal ones comes first is fixed, since paths depend on it.
template <class T, class Less = std::less<T>>
class PriorityQueue {
 public:
  explicit PriorityQueue(size_t capacity = 16, Less less = {}) : m_less(std::move(less)) {
    m_heap.reserve(capacity);
  }

  int Count() const { return static_cast<int>(m_heap.size()); }
  void Clear() { m_heap.clear(); }

  void Enqueue(T value) {
    m_heap.push_back(std::move(value));
    SiftUp(m_heap.size() - 1);
  }
  // A default value when there is none.
  T Dequeue() {
    if (m_heap.empty()) return T();
    T top = std::move(m_heap.front());
    RemoveAt(0);
    return top;
  }
  T Peek() const { return m_heap.empty() ? T() : m_heap.front(); }
  // In the heap's order.
  std::vector<T> PeekAll() const { return m_heap; }

  // -1 when it isn't there.
  int IndexOf(const T& value) const {
    const auto found = std::find(m_heap.begin(), m_heap.end(), value);
    return found == m_heap.end() ? -1 : static_cast<int>(found - m_heap.begin());
  }
  bool Contains(const T& value) const { return IndexOf(value) != -1; }
  bool Remove(const T& value) {
    const int index = IndexOf(value);
    if (index >= 0) RemoveAt(static_cast<size_t>(index));
    return index >= 0;
  }

  // After the entry's order has changed.
  void Update(int index) {
    if (index < 0 || index >= Count()) return;
    const size_t place = static_cast<size_t>(index);
    if (!SiftUp(place)) SiftDown(place);
  }
  void Update(int index, T newValue) {
    if (index < 0 || index >= Count()) return;
    m_heap[static_cast<size_t>(index)] = std::move(newValue);
    Update(index);
  }

  void Print() const {
    std::string text;
    for (const T& value : m_heap) text += ToText(value) + " ";
    Log::Write(LogLevel::Info, text);
  }

 private:
  void RemoveAt(size_t index) {
    if (index + 1 < m_heap.size()) m_heap[index] = std::move(m_heap.back());
    m_heap.pop_back();
    Update(static_cast<int>(index));
  }

  // These tell whether the entry has moved.
  bool SiftUp(size_t index) {
    const size_t start = index;
    T item = std::move(m_heap[index]);
    while (index > 0 && m_less(item, m_heap[(index - 1) / 2])) {
      m_heap[index] = std::move(m_heap[(index - 1) / 2]);
      index = (index - 1) / 2;
    }
    m_heap[index] = std::move(item);
    return index != start;
  }
  bool SiftDown(size_t index) {
    const size_t start = index;
    T item = std::move(m_heap[index]);
    for (size_t child; (child = 2 * index + 1) < m_heap.size(); index = child) {
      if (child + 1 < m_heap.size() && !m_less(m_heap[child], m_heap[child + 1])) ++child;
      if (m_less(item, m_heap[child])) break;
      m_heap[index] = std::move(m_heap[child]);
    }
    m_heap[index] = std::move(item);
    return index != start;
  }

  std::vector<T> m_heap;
  Less m_less;
};

}  // namespace game
