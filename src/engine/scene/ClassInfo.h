// What the engine knows of a class at run time: its names, how to make it, its fields, the hooks it has.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Reflection.h"

namespace engine {

class Component;
class Transform;

// Gives a class its full name as text: CLASS_NAME(EventManager_, "Tarnwick.Core._EventManager") in a public
// section. The short name is what follows the last dot. Without it, the C++ name without namespace is both.
#define CLASS_NAME(Type, fullName) \
  using NamedClass = Type;         \
  static constexpr const char* kFullName = fullName;

// What data call by name, see Operations.h.
struct OperationInfo {
  std::string name;
  void (*call)(Component& component, const std::string& argument);
};

struct ClassInfo {
  std::string fullName;
  std::string shortName;
  TypeGetter type = nullptr;         // none for classes without declared fields
  Component* (*create)() = nullptr;  // none for abstract classes and for those that aren't components
  uint32_t hooks = 0;                // which hooks the class overrides, see Component::Hook
  bool isTransform = false;
  void (*throwPointer)() = nullptr;  // of classes that aren't components: see CanBe
  std::vector<OperationInfo> operations;

  // Where a class or interface lies in an object of this class; filled when first asked for.
  struct Cast {
    static constexpr int kUnknown = -2, kNone = -1;
    int offset = kUnknown;
  };
  mutable std::vector<Cast> casts;
  void MakeRoomForCasts(size_t count) const;
  mutable std::optional<bool> mayRefer;  // its fields can refer to objects; filled by the first copy
};

// All classes registered with REGISTER_CLASS, by short or full name; none when unknown.
const ClassInfo* FindClass(std::string_view name);

namespace detail {
int NextTypeNumber();
// Never deleted, like types. Without a full name the C++ name is taken.
ClassInfo& NewClass(const std::type_info& type, const char* fullName);
bool RegisterClass(const ClassInfo& info);
template <class T>
uint32_t HooksOf();  // in Component.h

template <class T>
const ClassInfo& MakeClass() {
  const char* fullName = nullptr;
  if constexpr (requires { typename T::NamedClass; })
    if constexpr (std::is_same_v<typename T::NamedClass, T>) fullName = T::kFullName;
  ClassInfo& info = NewClass(typeid(T), fullName);
  if constexpr (HasFields<T>) info.type = &TypeOf<T>;
  if constexpr (requires { typename T::OperationsOwner; }) T::DescribeOperations(info.operations);
  if constexpr (std::is_base_of_v<Component, T>) {
    info.hooks = HooksOf<T>();
    info.isTransform = std::is_base_of_v<Transform, T>;
    if constexpr (std::is_default_constructible_v<T>) info.create = []() -> Component* { return new T(); };
  } else {
    info.throwPointer = [] { throw static_cast<T*>(nullptr); };
  }
  return info;
}
}  // namespace detail

template <class T>
const ClassInfo& ClassOf() {
  static const ClassInfo& info = detail::MakeClass<T>();
  return info;
}

// Whether objects of the class are also a T. Only a handler for exceptions knows that without having an
// object.
template <class T>
bool CanBe(const ClassInfo& info) {
  try {
    if (info.throwPointer) info.throwPointer();
  } catch (T*) {
    return true;
  } catch (...) {
  }
  return false;
}

// A small number for each class or interface that is looked up.
template <class T>
int TypeNumber() {
  static const int number = detail::NextTypeNumber();
  return number;
}

// Makes a class known by name, for templates and lookups. Stands in its .cpp file.
#define REGISTER_CLASS(Type) AT_START(::engine::detail::RegisterClass(::engine::ClassOf<Type>()));

}  // namespace engine
