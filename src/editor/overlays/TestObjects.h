// Objects with which developers try out bindings, sorting and loading; they answer in the log. A play script
// places them:
//
//   overlay bindables
//   overlay test
#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "ui/binding/BindableProperty.h"

namespace game {

class TestBindableObject1 : public ABindableObject {
 public:
  const std::string& str() const { return m_str; }
  void SetStr(std::string value) { Set(m_str, std::move(value)); }

 private:
  std::string m_str;
};

// A change inside the object that it holds is one of its own.
class TestBindableObject2 : public ABindableObject {
 public:
  TestBindableObject2();
  int Count() const { return m_count; }
  void SetCount(int value) { Set(m_count, value); }

  TBindableObject<TestBindableObject1> Obj;

 private:
  int m_count = 0;
};

// Changes texts that depend on each other, and logs who hears of it.
class TestBindableObject : public Component {
 public:
  void OnStart() override;
};

namespace priorityqueuetest {

// Larger priorities come first.
struct Name {
  int k = 0;
  int value = 0;
  int CompareTo(const Name& other) const { return k < other.k ? 1 : k > other.k ? -1 : 0; }
  std::string ToString() const;
};

}  // namespace priorityqueuetest

// The key P asks for a thief's model, and logs whether it was there at once.
class test : public Component {
 public:
  void OnFrame() override;
};

}  // namespace game
