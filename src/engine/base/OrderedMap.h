// A hash map that is walked in the order its keys were first added.
#pragma once

#include <stdexcept>
#include <unordered_map>
#include <utility>
#include <vector>

namespace engine {

// Keeps the entries in a vector in the order they were added, and a hash table from each key to
// its index there. Lookups go through the table, while walking and comparing use the vector alone.
// Both must change together: every index in the table has to match its entry's place. Adding may
// move the entries, so pointers, references and iterators to them don't outlast it.
template <class K, class V>
class OrderedMap {
 public:
  using key_type = K;
  using mapped_type = V;
  using value_type = std::pair<K, V>;
  using iterator = typename std::vector<value_type>::iterator;
  using const_iterator = typename std::vector<value_type>::const_iterator;

  OrderedMap() = default;
  OrderedMap(std::initializer_list<value_type> entries) {
    // A repeated key keeps its first place and takes the last value.
    for (const auto& [key, value] : entries) (*this)[key] = value;
  }

  V& operator[](const K& key) {
    // The size before adding is the index that the new entry will get.
    auto [place, added] = m_places.try_emplace(key, m_entries.size());
    if (added) m_entries.emplace_back(key, V());
    return m_entries[place->second].second;
  }
  V* Find(const K& key) {
    auto place = m_places.find(key);
    return place == m_places.end() ? nullptr : &m_entries[place->second].second;
  }
  const V* Find(const K& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
  bool Contains(const K& key) const { return m_places.contains(key); }
  const V& At(const K& key) const {
    if (const V* value = Find(key)) return *value;
    throw std::out_of_range("OrderedMap: no such key");
  }
  bool Remove(const K& key) {
    auto place = m_places.find(key);
    if (place == m_places.end()) return false;
    const size_t index = place->second;
    m_places.erase(place);
    m_entries.erase(m_entries.begin() + static_cast<ptrdiff_t>(index));
    // Entries behind the gap have moved down by one: removing b from a, b, c takes c from 2 to 1.
    // This makes removal linear in the size.
    for (auto& [other, position] : m_places)
      if (position > index) --position;
    return true;
  }
  void clear() {
    m_entries.clear();
    m_places.clear();
  }
  size_t size() const { return m_entries.size(); }
  bool empty() const { return m_entries.empty(); }

  // Keys must not be changed through these.
  iterator begin() { return m_entries.begin(); }
  iterator end() { return m_entries.end(); }
  const_iterator begin() const { return m_entries.begin(); }
  const_iterator end() const { return m_entries.end(); }

  // Order counts: the same pairs added in another order are unequal.
  friend bool operator==(const OrderedMap& a, const OrderedMap& b) { return a.m_entries == b.m_entries; }

 private:
  std::vector<value_type> m_entries;
  std::unordered_map<K, size_t> m_places;
};

}  // namespace engine
