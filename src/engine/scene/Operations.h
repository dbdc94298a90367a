// Operations that data call by name: animation events and timeline signals.
//
//   class Siren : public Component {
//    public:
//     void Start();
//     void SetPitch(float pitch);
//     OPERATIONS(Siren, Start, SetPitch)
//   };
//
// Each takes nothing, or one number, flag or text.
#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/scene/ClassInfo.h"

namespace engine {

class SceneObject;

// "SetPitch" is called on every component of the object that has it, "Siren.SetPitch" only on a Siren. Says
// whether there was any.
bool CallOperation(SceneObject& object, std::string_view operation, const std::string& argument);

#define OPERATIONS(Type, ...)                                                  \
  using OperationsOwner = Type;                                                \
  static void DescribeOperations(std::vector<::engine::OperationInfo>& list) { \
    ENGINE_EACH(ENGINE_OPERATION, __VA_ARGS__)                                 \
  }
#define ENGINE_OPERATION(name) list.push_back({#name, ::engine::detail::CallerOf<&OperationsOwner::name>()});

namespace detail {

void ReadArgument(const std::string& text, bool& value);
void ReadArgument(const std::string& text, int& value);
void ReadArgument(const std::string& text, float& value);
void ReadArgument(const std::string& text, std::string& value);

template <class Owner, class Result>
void Call(Component& component, Result (Owner::*operation)(), const std::string&) {
  (static_cast<Owner&>(component).*operation)();
}
template <class Owner, class Result, class Argument>
void Call(Component& component, Result (Owner::*operation)(Argument), const std::string& text) {
  std::decay_t<Argument> argument{};
  ReadArgument(text, argument);
  (static_cast<Owner&>(component).*operation)(argument);
}
template <auto Operation>
auto CallerOf() {
  return [](Component& component, const std::string& argument) { Call(component, Operation, argument); };
}

}  // namespace detail
}  // namespace engine
