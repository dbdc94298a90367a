// A hash set that is walked in the order its members were first added.
#pragma once

#include <initializer_list>
#include <unordered_set>
#include <vector>

namespace engine {

// Keeps every member twice: in a hash set that tells quickly whether it is there, and in a vector
// that remembers the order of arrival. Adding and removing ask the hash set first and touch the
// vector only if that changed, so the two hold the same members.
template <class T>
class OrderedSet {
 public:
  using value_type = T;
  using const_iterator = typename std::vector<T>::const_iterator;

  OrderedSet() = default;
  OrderedSet(std::initializer_list<T> members) {
    for (const T& member : members) Add(member);
  }

  // False when it was there already.
  bool Add(const T& member) {
    if (!m_members.insert(member).second) return false;
    m_order.push_back(member);
    return true;
  }
  bool Remove(const T& member) {
    if (m_members.erase(member) == 0) return false;
    // Searches the whole vector, so removing takes longer the larger the set is.
    std::erase(m_order, member);
    return true;
  }
  bool Contains(const T& member) const { return m_members.contains(member); }
  void clear() {
    m_members.clear();
    m_order.clear();
  }
  size_t size() const { return m_order.size(); }
  bool empty() const { return m_order.empty(); }
  const_iterator begin() const { return m_order.begin(); }
  const_iterator end() const { return m_order.end(); }

  // Order doesn't count: 1, 2 equals 2, 1.
  friend bool operator==(const OrderedSet& a, const OrderedSet& b) { return a.m_members == b.m_members; }

 private:
  std::unordered_set<T> m_members;
  std::vector<T> m_order;
};

}  // namespace engine
