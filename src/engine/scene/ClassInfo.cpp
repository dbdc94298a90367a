/*
 * Keeps the register of classes by name. ClassOf has NewClass make one description per class,
 * REGISTER_CLASS enters it at the start, and FindClass looks it up.
 */
#include "engine/scene/ClassInfo.h"

namespace engine {

namespace {
std::vector<const ClassInfo*>& Classes() {
  // Made on first use, so classes can register from other files' start-up code in whatever order
  // that runs.
  static std::vector<const ClassInfo*> classes;
  return classes;
}
std::unordered_map<std::string, const ClassInfo*>& ClassesByName() {
  static std::unordered_map<std::string, const ClassInfo*> classes;
  return classes;
}
}  // namespace

void ClassInfo::MakeRoomForCasts(size_t count) const { casts.resize(count); }

const ClassInfo* FindClass(std::string_view name) {
  const auto found = ClassesByName().find(std::string(name));
  return found == ClassesByName().end() ? nullptr : found->second;
}

namespace detail {

int NextTypeNumber() {
  static int next = 0;
  return next++;
}

ClassInfo& NewClass(const std::type_info& type, const char* fullName) {
  auto* info = new ClassInfo();
  info->fullName = fullName ? fullName : RecordName(type);
  // Without a dot, rfind gives npos, and adding 1 wraps to 0: the whole name.
  info->shortName = info->fullName.substr(info->fullName.rfind('.') + 1);
  return *info;
}

bool RegisterClass(const ClassInfo& info) {
  Classes().push_back(&info);
  ClassesByName()[info.fullName] = &info;
  // A short name stays with the class that had it first, whereas a full name replaces an earlier
  // entry.
  ClassesByName().try_emplace(info.shortName, &info);
  return true;
}

}  // namespace detail
}  // namespace engine
