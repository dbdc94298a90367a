/*
 * Looks up operations by name in the class info of an object's components and calls them; the
 * ReadArgument overloads turn the text argument into the type an operation takes.
 */
#include "engine/scene/Operations.h"

#include "engine/base/Text.h"
#include "engine/scene/Guarded.h"
#include "engine/scene/SceneObject.h"

namespace engine {

bool CallOperation(SceneObject& object, std::string_view operation, const std::string& argument) {
  const size_t dot = operation.rfind('.');
  const std::string_view className = dot == std::string_view::npos ? "" : operation.substr(0, dot);
  // Without a dot, dot is npos and npos + 1 wraps to 0, so the whole text is the name.
  const std::string_view name = operation.substr(dot + 1);
  bool found = false;
  // A copy, since an operation may add or remove components of this object.
  for (Component* component : std::vector(object.Components())) {
    const ClassInfo& info = component->Class();
    if (!className.empty() && className != info.shortName && className != info.fullName) continue;
    for (const OperationInfo& known : info.operations) {
      if (known.name != name) continue;
      // Counts as found even when the call throws, as Guarded only logs that.
      found = true;
      detail::Guarded(*component, known.name.c_str(), [&] { known.call(*component, argument); });
    }
  }
  return found;
}

namespace detail {

void ReadArgument(const std::string& text, bool& value) {
  value = EqualsIgnoringCase(text, "true") || text == "1";
}
void ReadArgument(const std::string& text, int& value) { ParseInt(text, value); }
void ReadArgument(const std::string& text, float& value) { ParseFloat(text, value); }
void ReadArgument(const std::string& text, std::string& value) { value = text; }

}  // namespace detail
}  // namespace engine
