/*
 * Holds the parts of run-time type descriptions that need no template: finding fields, values and
 * names, reading and writing integers of various sizes, and filling in new descriptions. MakeType
 * in the header calls NewType, lets the type's Shape describe itself and ends with NameType, which
 * fills in only names that are still empty. A name set by the Shape therefore wins over the one
 * derived from C++.
 */
#include "engine/base/Reflection.h"

#include <cxxabi.h>

#include <cstdlib>
#include <cstring>
#include <typeinfo>

#include "engine/base/Math.h"

namespace engine {

const std::string* EnumInfo::NameOf(int64_t value) const {
  for (const auto& [name, number] : values)
    if (number == value) return &name;
  return nullptr;
}

std::optional<int64_t> EnumInfo::ValueOf(std::string_view wanted) const {
  for (const auto& [name, number] : values)
    if (name == wanted) return number;
  return std::nullopt;
}

// Takes one field off the front of the name and hands the rest to that field's type. For
// "Poison.Duration" it finds Poison in this record, then asks the type of Poison for "Duration" at
// the address of that field. The result points into the record itself.
void* TypeInfo::FindValue(void* record, std::string_view dottedName, const TypeInfo& wanted) const {
  const size_t dot = dottedName.find('.');
  const FieldInfo* field = FindField(dottedName.substr(0, dot));
  if (!field) return nullptr;
  const TypeInfo* type = &field->type();
  void* value = field->In(record);
  // Comparing addresses is enough, as TypeOf keeps a single description for a type.
  if (dot == std::string_view::npos) return type == &wanted ? value : nullptr;
  // Steps through an optional to the value it holds. An empty one is left as it is, and since its
  // own description has no fields, the search then ends with none.
  if (type->kind == TypeKind::Optional && type->count(value) > 0) {
    value = type->at(value, 0);
    type = &type->element();
  }
  return type->FindValue(value, dottedName.substr(dot + 1), wanted);
}

const FieldInfo* TypeInfo::FindField(std::string_view fieldName) const {
  for (const FieldInfo& field : fields)
    if (field.name == fieldName) return &field;
  // A second pass, so that a field of exactly this name wins over one with the prefix, wherever
  // they stand.
  for (const FieldInfo& field : fields)
    if (field.name.starts_with("m_") && field.name.compare(2, std::string::npos, fieldName) == 0)
      return &field;
  return nullptr;
}

const VariantInfo* TypeInfo::FindVariant(std::string_view className) const {
  if (variants)
    for (const VariantInfo& variant : *variants)
      if (variant.type().name == className) return &variant;
  return nullptr;
}

int64_t TypeInfo::ReadInt(const void* value) const {
  int64_t number = 0;
  std::memcpy(&number, value, size);
  // The bits above the value's own size are zero after the copy, which is wrong for negative
  // numbers. Shifting up and back fills them with the sign: a signed byte 0xFF is read as 255, and
  // with 56 unused bits it becomes -1.
  const int unused = static_cast<int>(8 * (8 - size));
  if (unused == 0 || !isSigned) return number;
  return static_cast<int64_t>(static_cast<uint64_t>(number) << unused) >> unused;
}

void TypeInfo::WriteInt(void* value, int64_t number) const { std::memcpy(value, &number, size); }

bool TypeInfo::Fits(int64_t number) const {
  if (kind == TypeKind::Bool) return number == 0 || number == 1;
  // Eight bytes must be dealt with before the shift below, which would be by 64 bits. For one byte
  // the span is 256, which allows -128 to 127 signed and 0 to 255 unsigned.
  if (size == 8) return isSigned || number >= 0;
  const int64_t span = int64_t{1} << (8 * size);
  return isSigned ? number >= -span / 2 && number < span / 2 : number >= 0 && number < span;
}

namespace detail {

void DescribeNumber(TypeInfo& info, TypeKind kind, const char* name, bool isSigned) {
  info.kind = kind;
  info.name = name;
  info.isSigned = isSigned;
}

void FieldList::Add(const char* name, size_t offset, TypeGetter type) {
  // The base offset is where a base class lies within the derived record, so inherited fields are
  // found from the derived record's address too.
  m_fields.push_back({name, m_base + offset, type});
}

TypeInfo& NewType(size_t size) {
  auto* info = new TypeInfo();
  info->size = size;
  return *info;
}

const TypeInfo& NameType(TypeInfo& info, const std::type_info& type) {
  if (info.name.empty()) info.name = RecordName(type);
  if (info.fullName.empty()) info.fullName = info.name;
  return info;
}

std::string CppText(const std::type_info& type) {
  int status = 0;
  char* text = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
  std::string name = status == 0 ? text : type.name();
  // The demangled text was allocated with malloc and belongs to the caller. After a failure it is
  // null, which free accepts.
  std::free(text);
  return name;
}

std::string RecordName(const std::type_info& type) {
  const std::string name = CppText(type);
  // The namespace says nothing to a reader of data; template arguments may hold one too.
  const size_t arguments = std::min(name.find('<'), name.size());
  // Looks only in front of the template arguments: "engine::Grid<game::Cell>" becomes
  // "Grid<game::Cell>".
  const size_t colons = name.rfind("::", arguments);
  return colons == std::string::npos ? name : name.substr(colons + 2);
}

#define DESCRIBE_MATH(Type, ...)               \
  void Shape<Type>::Describe(TypeInfo& info) { \
    using FieldsOwner = Type;                  \
    info.kind = TypeKind::Record;              \
    info.name = #Type;                         \
    FieldList list(info.fields);               \
    ENGINE_EACH(ENGINE_FIELD, __VA_ARGS__)     \
  }
DESCRIBE_MATH(Bounds, center, extents)
DESCRIBE_MATH(Color, r, g, b, a)
DESCRIBE_MATH(Int2, x, y)
DESCRIBE_MATH(Quat, x, y, z, w)
DESCRIBE_MATH(Rect, x, y, width, height)
DESCRIBE_MATH(Vec2, x, y)
DESCRIBE_MATH(Vec3, x, y, z)
DESCRIBE_MATH(Vec4, x, y, z, w)

EnumInfo MakeEnum(const char* name, const char* names, std::initializer_list<int64_t> values) {
  EnumInfo info;
  info.name = name;
  const char* next = names;
  // The names are the macro's arguments as one text, such as "Easy, Normal, Hard". They are cut
  // off in step with the values, so both must have the same order and number.
  for (const int64_t value : values) {
    next += std::strspn(next, ", ");
    const size_t length = std::strcspn(next, ", ");
    info.values.emplace_back(std::string(next, length), value);
    next += length;
  }
  return info;
}

}  // namespace detail
}  // namespace engine
