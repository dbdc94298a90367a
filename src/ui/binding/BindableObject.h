// Objects that tell of changes inside them, without saying which.
#pragma once

#include "core/ComparerFactory.h"
#include "ui/binding/Listeners.h"

namespace game {

class ABindableObject {
 public:
  ABindableObject() = default;
  ABindableObject(const ABindableObject&) = delete;
  ABindableObject& operator=(const ABindableObject&) = delete;
  virtual ~ABindableObject() = default;

  template <class C, class F>
  void OnValueChanged(C* owner, F handler) {
    m_handlers.Add(owner, std::move(handler));
  }
  template <class C, class F>
  void RemoveHandler(C* owner, F member) {
    m_handlers.Remove(owner, member);
  }
  void InvokeValueChangedEvent() { m_handlers(); }

 protected:
  // Sets a member, and tells when it has changed.
  template <class T>
  void Set(T& member, std::type_identity_t<T> value) {
    if (ComparerFactory::GetComparer<T>()(member, value) == 0) return;
    member = std::move(value);
    InvokeValueChangedEvent();
  }

 private:
  Listeners<> m_handlers;
};

// A list that tells once of each change, or once of many:
//
//   items.StartModify();
//   for (const int id : ids) items.Add(id);
//   items.EndModify();
template <class T>
class ArrayBindableObject : public ABindableObject {
 public:
  int Length() const { return static_cast<int>(m_array.size()); }
  // These throw std::out_of_range for an element that isn't there.
  const T& operator[](int index) const { return m_array.at(static_cast<size_t>(index)); }
  void SetAt(int index, T value) {
    T& element = m_array.at(static_cast<size_t>(index));
    const bool differs = ComparerFactory::GetComparer<T>()(value, element) != 0;
    element = std::move(value);
    if (differs) Tell();
  }
  void RemoveAt(int index) {
    m_array.at(static_cast<size_t>(index));
    m_array.erase(m_array.begin() + index);
    Tell();
  }

  // Takes all elements over. Tells only when one differs.
  void SetArray(std::vector<T> source) {
    const auto isSame = [](const T& a, const T& b) { return ComparerFactory::GetComparer<T>()(a, b) == 0; };
    if (std::equal(m_array.begin(), m_array.end(), source.begin(), source.end(), isSame)) return;
    m_array = std::move(source);
    Tell();
  }
  void Add(T value) {
    m_array.push_back(std::move(value));
    Tell();
  }
  // The first equal one. Tells in any case.
  void Remove(const T& value) {
    const auto found = std::find(m_array.begin(), m_array.end(), value);
    if (found != m_array.end()) m_array.erase(found);
    Tell();
  }
  void Clear() {
    if (m_array.empty()) return;
    m_array.clear();
    Tell();
  }

  auto begin() const { return m_array.begin(); }
  auto end() const { return m_array.end(); }

  // Between the two nothing is told; the end tells in any case.
  void StartModify() { m_isModify = true; }
  void EndModify() {
    m_isModify = false;
    Tell();
  }

 private:
  void Tell() {
    if (!m_isModify) InvokeValueChangedEvent();
  }
  std::vector<T> m_array;
  bool m_isModify = false;
};

}  // namespace game
