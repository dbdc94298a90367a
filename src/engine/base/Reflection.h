// One description of records, used wherever names are needed: templates, data assets, tables, JSON, archives.
//
//   struct Wave {
//     int count = 0;
//     std::vector<float> delays;
//     FIELDS(Wave, count, delays)
//   };
//
// FIELDS stands in a public section. A record that extends another writes FIELDS_EXTENDING(Wave, Base, ...):
// the base's fields come first. Enumerations get names by ENUM_NAMES(LevelMode, Easy, Normal, Hard) after
// them.
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <deque>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/base/AtStart.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/OrderedSet.h"

namespace engine {

struct Bounds;
struct Color;
struct Int2;
struct Quat;
struct Rect;
struct Vec2;
struct Vec3;
struct Vec4;

struct TypeInfo;
using TypeGetter = const TypeInfo& (*)();

enum class TypeKind {
  Bool,
  Int,  // any integer; size and isSigned tell which
  Float,
  Double,
  String,
  Enum,
  Record,
  List,             // std::vector, std::deque and std::array
  Set,              // std::set and OrderedSet
  Map,              // std::map, std::unordered_map, OrderedMap
  Optional,         // std::optional and std::shared_ptr to a value
  ObjectReference,  // Ref to a scene object, a component or an interface
  AssetReference,   // std::shared_ptr to an asset
  Opaque,           // everything else: can be copied, but only its own handlers read it
};

struct FieldInfo {
  std::string name;
  size_t offset;
  TypeGetter type;
  void* In(void* record) const { return static_cast<char*>(record) + offset; }
  const void* In(const void* record) const { return static_cast<const char*>(record) + offset; }
};

struct EnumInfo {
  std::string name;
  std::vector<std::pair<std::string, int64_t>> values;
  const std::string* NameOf(int64_t value) const;
  std::optional<int64_t> ValueOf(std::string_view name) const;
};

// One class of a family, see VARIANTS.
struct VariantInfo {
  TypeGetter type;
  const std::type_info* cppType;
  void* (*make)(void* pointer);  // puts a new record into the std::shared_ptr and gives the record
};

// What can be done with a value whose type is known only at run time.
struct TypeInfo {
  TypeKind kind = TypeKind::Opaque;
  std::string name;      // "int", "list", a record's or enumeration's own name
  std::string fullName;  // of a record that has a CLASS_NAME, else its name
  size_t size = 0;
  bool isSigned = true;

  void* (*create)() = nullptr;  // none for types without a default value
  void (*destroy)(void*) = nullptr;
  void (*copy)(void* to, const void* from) = nullptr;  // none for types that can't be copied

  // Records.
  std::vector<FieldInfo> fields;                                 // in order of declaration, the base's first
  const FieldInfo* FindField(std::string_view fieldName) const;  // "color" also finds m_color
  // The value in a record under a name such as "Poison.Duration"; none when there is none of exactly that
  // type.
  void* FindValue(void* record, std::string_view dottedName, const TypeInfo& wanted) const;
  // Set when the record has a static GetCurrentFieldName, which maps names of earlier versions to today's.
  std::string_view (*currentFieldName)(std::string_view storedName) = nullptr;

  // Enumerations.
  const EnumInfo* enumeration = nullptr;

  // Of an opaque std::shared_ptr to a record whose class data choose, see VARIANTS.
  const std::vector<VariantInfo>* variants = nullptr;
  const VariantInfo* FindVariant(std::string_view className) const;

  // Lists, optional values and maps.
  TypeGetter element = nullptr;
  TypeGetter key = nullptr;
  bool fixedLength = false;
  size_t (*count)(const void*) = nullptr;
  void (*clear)(void*) = nullptr;
  void* (*at)(void*, size_t index) = nullptr;  // lists; optional values at 0
  void* (*append)(void*) = nullptr;            // adds a default element; none when the list is full
  // Maps: the value under the key, made when absent. Sets: adds the member, gives none.
  void* (*insert)(void*, const void* key) = nullptr;
  void (*each)(const void*, void* context,
               void (*visit)(void* context, const void* key, const void* value)) = nullptr;
  // Calls visit(key, value) for each entry of a map, and visit(member, nullptr) for each of a set.
  template <class Visit>
  void ForEach(const void* entries, Visit visit) const {
    each(entries, &visit, [](void* context, const void* key, const void* value) {
      (*static_cast<Visit*>(context))(key, value);
    });
  }

  // References to objects: the Object it names, or none.
  void* (*target)(const void* reference) = nullptr;
  // The target is an Object, or a std::shared_ptr<Asset>. False when the reference can't name this one.
  bool (*refer)(void* reference, void* target) = nullptr;

  int64_t ReadInt(const void* value) const;          // Bool, Int and Enum
  void WriteInt(void* value, int64_t number) const;  // the number's low bits
  bool Fits(int64_t number) const;
};

// A value whose type is known only at run time.
class AnyValue {
 public:
  explicit AnyValue(const TypeInfo& type) : m_value(type.create(), type.destroy) {}
  void* Get() const { return m_value.get(); }

 private:
  std::unique_ptr<void, void (*)(void*)> m_value;
};

template <class T>
const TypeInfo& TypeOf();

// Names of a record's own type, when it declares fields.
template <class T>
concept HasFields = requires {
  typename T::FieldsOwner;
};

namespace detail {

class FieldList {
 public:
  explicit FieldList(std::vector<FieldInfo>& fields, size_t base = 0) : m_fields(fields), m_base(base) {}
  template <class T>
  void Add(const char* name, size_t offset) {
    Add(name, offset, &TypeOf<T>);
  }
  template <class Derived, class Base>
  void Extend() {
    // The base's place in the derived record, found on an address that is never read.
    alignas(Derived) static char place[sizeof(Derived)];
    auto* derived = reinterpret_cast<Derived*>(place);
    const size_t shift = reinterpret_cast<char*>(static_cast<Base*>(derived)) - place;
    FieldList list(m_fields, m_base + shift);
    Base::DescribeFields(list);
  }

 private:
  void Add(const char* name, size_t offset, TypeGetter type);
  std::vector<FieldInfo>& m_fields;
  size_t m_base;
};

template <class T>
struct Shape {
  static void Describe(TypeInfo&) {}
};

void DescribeNumber(TypeInfo& info, TypeKind kind, const char* name, bool isSigned = true);
std::string CppText(const std::type_info& type);  // as it is written in C++
std::string RecordName(const std::type_info& type);

template <class T>
requires std::is_arithmetic_v<T>
struct Shape<T> {
  static void Describe(TypeInfo& info) {
    if constexpr (std::is_same_v<T, bool>)
      DescribeNumber(info, TypeKind::Bool, "bool", false);
    else if constexpr (std::is_same_v<T, float>)
      DescribeNumber(info, TypeKind::Float, "float");
    else if constexpr (std::is_same_v<T, double>)
      DescribeNumber(info, TypeKind::Double, "double");
    else
      DescribeNumber(info, TypeKind::Int, sizeof(T) == 8 ? "long" : "int", std::is_signed_v<T>);
  }
};

template <>
struct Shape<std::string> {
  static void Describe(TypeInfo& info) {
    info.kind = TypeKind::String;
    info.name = "text";
  }
};

// The records of Math.h, which needn't know of reflection.
#define ENGINE_MATH_SHAPE(Type)           \
  template <>                             \
  struct Shape<Type> {                    \
    static void Describe(TypeInfo& info); \
  };
ENGINE_MATH_SHAPE(Bounds)
ENGINE_MATH_SHAPE(Color)
ENGINE_MATH_SHAPE(Int2)
ENGINE_MATH_SHAPE(Quat)
ENGINE_MATH_SHAPE(Rect)
ENGINE_MATH_SHAPE(Vec2)
ENGINE_MATH_SHAPE(Vec3)
ENGINE_MATH_SHAPE(Vec4)
#undef ENGINE_MATH_SHAPE

template <class T>
requires std::is_enum_v<T>
struct Shape<T> {
  static void Describe(TypeInfo& info) {
    info.kind = TypeKind::Enum;
    info.isSigned = std::is_signed_v<std::underlying_type_t<T>>;
    if constexpr (requires { EnumInfoOf(static_cast<T*>(nullptr)); }) {
      info.enumeration = &EnumInfoOf(static_cast<T*>(nullptr));
      info.name = info.enumeration->name;
    }
  }
};

template <class T>
requires HasFields<T>
struct Shape<T> {
  static void Describe(TypeInfo& info) {
    info.kind = TypeKind::Record;
    if constexpr (requires { typename T::NamedClass; })
      if constexpr (std::is_same_v<typename T::NamedClass, T>) info.fullName = T::kFullName;
    if constexpr (requires { T::GetCurrentFieldName(std::string_view()); })
      info.currentFieldName = &T::GetCurrentFieldName;
    FieldList list(info.fields);
    if constexpr (std::is_same_v<typename T::FieldsOwner, T>)
      T::DescribeFields(list);
    else
      list.template Extend<T, typename T::FieldsOwner>();
  }
};

template <class List>
void DescribeList(TypeInfo& info) {
  using T = typename List::value_type;
  info.kind = TypeKind::List;
  info.name = "list";
  info.element = &TypeOf<T>;
  info.count = [](const void* list) { return static_cast<const List*>(list)->size(); };
  info.at = [](void* list, size_t i) -> void* { return &(*static_cast<List*>(list))[i]; };
  if constexpr (requires(List & list) { list.clear(); }) {
    info.clear = [](void* list) { static_cast<List*>(list)->clear(); };
    if constexpr (std::is_default_constructible_v<T>)
      info.append = [](void* list) -> void* { return &static_cast<List*>(list)->emplace_back(); };
  } else {
    info.fixedLength = true;
  }
}
template <class T>
struct Shape<std::vector<T>> {
  static_assert(!std::is_same_v<T, bool>, "use std::deque<bool>: elements need an address");
  static void Describe(TypeInfo& info) { DescribeList<std::vector<T>>(info); }
};
template <class T>
struct Shape<std::deque<T>> {
  static void Describe(TypeInfo& info) { DescribeList<std::deque<T>>(info); }
};
template <class T, size_t N>
struct Shape<std::array<T, N>> {
  static void Describe(TypeInfo& info) { DescribeList<std::array<T, N>>(info); }
};

template <class S>
void DescribeSet(TypeInfo& info) {
  using T = typename S::value_type;
  info.kind = TypeKind::Set;
  info.name = "set";
  info.element = &TypeOf<T>;
  info.count = [](const void* set) { return static_cast<const S*>(set)->size(); };
  info.clear = [](void* set) { static_cast<S*>(set)->clear(); };
  info.insert = [](void* set, const void* member) -> void* {
    if constexpr (requires(S & s, const T& t) { s.Add(t); })
      static_cast<S*>(set)->Add(*static_cast<const T*>(member));
    else
      static_cast<S*>(set)->insert(*static_cast<const T*>(member));
    return nullptr;
  };
  info.each = [](const void* set, void* context, void (*visit)(void*, const void*, const void*)) {
    for (const T& member : *static_cast<const S*>(set)) visit(context, &member, nullptr);
  };
}
template <class T>
struct Shape<std::set<T>> {
  static void Describe(TypeInfo& info) {
    DescribeSet<std::set<T>>(info);
    info.name = "sorted set";
  }
};
template <class T>
struct Shape<OrderedSet<T>> {
  static void Describe(TypeInfo& info) { DescribeSet<OrderedSet<T>>(info); }
};

template <class M>
void DescribeMap(TypeInfo& info) {
  info.kind = TypeKind::Map;
  info.name = "map";
  info.key = &TypeOf<typename M::key_type>;
  info.element = &TypeOf<typename M::mapped_type>;
  info.count = [](const void* map) { return static_cast<const M*>(map)->size(); };
  info.clear = [](void* map) { static_cast<M*>(map)->clear(); };
  info.insert = [](void* map, const void* key) -> void* {
    return &(*static_cast<M*>(map))[*static_cast<const typename M::key_type*>(key)];
  };
  info.each = [](const void* map, void* context, void (*visit)(void*, const void*, const void*)) {
    for (const auto& [key, value] : *static_cast<const M*>(map)) visit(context, &key, &value);
  };
}
template <class K, class V>
struct Shape<std::map<K, V>> {
  static void Describe(TypeInfo& info) { DescribeMap<std::map<K, V>>(info); }
};
template <class K, class V>
struct Shape<std::unordered_map<K, V>> {
  static void Describe(TypeInfo& info) { DescribeMap<std::unordered_map<K, V>>(info); }
};
template <class K, class V>
struct Shape<OrderedMap<K, V>> {
  static void Describe(TypeInfo& info) { DescribeMap<OrderedMap<K, V>>(info); }
};

template <class T>
struct Shape<std::optional<T>> {
  using Option = std::optional<T>;
  static void Describe(TypeInfo& info) {
    info.kind = TypeKind::Optional;
    info.name = "optional";
    info.element = &TypeOf<T>;
    info.count = [](const void* option) -> size_t { return static_cast<const Option*>(option)->has_value(); };
    info.clear = [](void* option) { static_cast<Option*>(option)->reset(); };
    info.at = [](void* option, size_t) -> void* { return &**static_cast<Option*>(option); };
    info.append = [](void* option) -> void* { return &static_cast<Option*>(option)->emplace(); };
  }
};

template <class T>
concept HasVariants = requires {
  typename T::VariantsBase;
}
&&std::is_same_v<typename T::VariantsBase, T>;

template <class Base>
std::vector<VariantInfo>& VariantsOf() {
  static std::vector<VariantInfo> variants;
  return variants;
}
template <class Base, class T>
bool RegisterVariant() {
  VariantsOf<Base>().push_back({&TypeOf<T>, &typeid(T), [](void* pointer) -> void* {
                                  auto made = std::make_shared<T>();
                                  *static_cast<std::shared_ptr<Base>*>(pointer) = made;
                                  return made.get();
                                }});
  return true;
}
template <HasVariants T>
struct Shape<std::shared_ptr<T>> {
  static void Describe(TypeInfo& info) {
    info.name = RecordName(typeid(T));
    info.variants = &VariantsOf<T>();
  }
};

// A shared value is read and written like one of its own; each record gets a new one. Assets are referred to.
template <class T>
requires HasFields<T> && std::is_default_constructible_v<T> &&
    (!HasVariants<T>)&&(!requires { typename T::LoadedByAddress; }) struct Shape<std::shared_ptr<T>> {
  using Pointer = std::shared_ptr<T>;
  static void Describe(TypeInfo& info) {
    info.kind = TypeKind::Optional;
    info.name = "optional";
    info.element = &TypeOf<T>;
    info.count = [](const void* pointer) -> size_t {
      return *static_cast<const Pointer*>(pointer) != nullptr;
    };
    info.clear = [](void* pointer) { static_cast<Pointer*>(pointer)->reset(); };
    info.at = [](void* pointer, size_t) -> void* { return static_cast<Pointer*>(pointer)->get(); };
    info.append = [](void* pointer) -> void* {
      return (*static_cast<Pointer*>(pointer) = std::make_shared<T>()).get();
    };
  }
};

// Types are described in every source that asks for them, so what doesn't depend on the type is compiled
// once. They are never deleted: other static objects may ask for them until the very end.
TypeInfo& NewType(size_t size);
const TypeInfo& NameType(TypeInfo& info, const std::type_info& type);

template <class T>
const TypeInfo& MakeType() {
  TypeInfo& info = NewType(sizeof(T));
  if constexpr (std::is_default_constructible_v<T>) info.create = []() -> void* { return new T(); };
  if constexpr (std::is_destructible_v<T>) info.destroy = [](void* value) { delete static_cast<T*>(value); };
  if constexpr (std::is_copy_assignable_v<T>)
    info.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
  Shape<T>::Describe(info);
  return NameType(info, typeid(T));
}

EnumInfo MakeEnum(const char* name, const char* names, std::initializer_list<int64_t> values);

}  // namespace detail

template <class T>
const TypeInfo& TypeOf() {
  static const TypeInfo& info = detail::MakeType<T>();
  return info;
}

template <class E>
requires requires { EnumInfoOf(static_cast<E*>(nullptr)); }
std::string ToText(E value) {
  const std::string* name = EnumInfoOf(static_cast<E*>(nullptr)).NameOf(static_cast<int64_t>(value));
  return name ? *name : std::to_string(static_cast<int64_t>(value));
}

// A family of records among which data choose by name. The base says so in a public section, and each class
// of the family stands in its .cpp file:
//
//   class Reaction { VARIANTS(Reaction) FIELDS(Reaction) virtual void Run() = 0; };
//   class Shout : public Reaction { float volume = 1; FIELDS_EXTENDING(Shout, Reaction, volume) };
//   REGISTER_VARIANT(Reaction, Shout)
//
// A field of type std::shared_ptr<Reaction> then reads "{class: Shout, volume: 2}", or just "Shout". Without
// a class it is the base itself, if that is registered too.
#define VARIANTS(Base) using VariantsBase = Base;
#define REGISTER_VARIANT(Base, Type) AT_START(::engine::detail::RegisterVariant<Base, Type>());

// A new record of the same class with the same values; none when the class isn't registered.
template <class Base>
std::shared_ptr<Base> CopyVariant(const Base& original) {
  std::shared_ptr<Base> copy;
  for (const VariantInfo& variant : detail::VariantsOf<Base>())
    if (*variant.cppType == typeid(original))
      variant.type().copy(variant.make(&copy), dynamic_cast<const void*>(&original));
  return copy;
}

// Applies a macro to each argument; up to 340 of them.
#define ENGINE_PARENS ()
#define ENGINE_EXPAND(...) ENGINE_EXPAND4(ENGINE_EXPAND4(ENGINE_EXPAND4(ENGINE_EXPAND4(__VA_ARGS__))))
#define ENGINE_EXPAND4(...) ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(__VA_ARGS__))))
#define ENGINE_EXPAND3(...) ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(__VA_ARGS__))))
#define ENGINE_EXPAND2(...) ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(__VA_ARGS__))))
#define ENGINE_EXPAND1(...) __VA_ARGS__
#define ENGINE_EACH(macro, ...) __VA_OPT__(ENGINE_EXPAND(ENGINE_EACH_STEP(macro, __VA_ARGS__)))
#define ENGINE_EACH_STEP(macro, first, ...) \
  macro(first) __VA_OPT__(ENGINE_EACH_AGAIN ENGINE_PARENS(macro, __VA_ARGS__))
#define ENGINE_EACH_AGAIN() ENGINE_EACH_STEP

#define ENGINE_FIELD(field) \
  list.template Add<decltype(FieldsOwner::field)>(#field, offsetof(FieldsOwner, field));

// A template, so that headers with records stay cheap: only sources that ask for the fields compile the list.
#define FIELDS(Type, ...)                                   \
  using FieldsOwner = Type;                                 \
  template <class List>                                     \
  static void DescribeFields([[maybe_unused]] List& list) { \
    ENGINE_EACH(ENGINE_FIELD, __VA_ARGS__)                  \
  }

#define FIELDS_EXTENDING(Type, Base, ...)  \
  using FieldsOwner = Type;                \
  template <class List>                    \
  static void DescribeFields(List& list) { \
    list.template Extend<Type, Base>();    \
    ENGINE_EACH(ENGINE_FIELD, __VA_ARGS__) \
  }

#define ENGINE_ENUM_VALUE(value) static_cast<int64_t>(ThisEnum::value),

#define ENUM_NAMES(Type, ...)                                                                           \
  inline const ::engine::EnumInfo& EnumInfoOf(Type*) {                                                  \
    using ThisEnum = Type;                                                                              \
    static const ::engine::EnumInfo info =                                                              \
        ::engine::detail::MakeEnum(#Type, #__VA_ARGS__, {ENGINE_EACH(ENGINE_ENUM_VALUE, __VA_ARGS__)}); \
    return info;                                                                                        \
  }

}  // namespace engine
