#include "engine/scene/ClassInfo.h"

namespace engine {

namespace {
std::vector<const ClassInfo*>& Classes() {
  static std::vector<const ClassInfo*> classes;
  return classes;
}
std::unordered_map<std::string, const ClassInfo*>& ClassesByName() {
  static std::unordered_map<std::string, const ClassInfo*> classes;
  return classes;
}
}  // namespace

const ClassInfo* FindClass(std::string_view name) {
  const auto found = ClassesByName().find(std::string(name));
  return found == ClassesByName().end() ? nullptr : found->second;
}

std::vector<const ClassInfo*> AllClasses() { return Classes(); }

namespace detail {

int NextTypeNumber() {
  static int next = 0;
  return next++;
}

std::string CppName(const std::type_info& type) { return RecordName(type); }

void SetNames(ClassInfo& info, std::string fullName) {
  info.shortName = fullName.substr(fullName.rfind('.') + 1);
  info.fullName = std::move(fullName);
}

bool RegisterClass(const ClassInfo& info) {
  Classes().push_back(&info);
  ClassesByName()[info.fullName] = &info;
  ClassesByName().try_emplace(info.shortName, &info);
  return true;
}

}  // namespace detail
}  // namespace engine
