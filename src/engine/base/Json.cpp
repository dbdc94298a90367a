/*
 * Converts values to JSON and back, guided by their TypeInfo. Writer walks a value and appends the
 * text directly; FromJson parses the whole text first, and Read then fills the value in place,
 * calling itself for what is nested. Reading is lenient: parts of the wrong type are passed over,
 * and only text that isn't JSON throws. Both directions stop at the same depth, but writing throws
 * there while reading skips what lies deeper.
 */
#include "engine/base/Json.h"

#include <charconv>
#include <nlohmann/json.hpp>

#include "engine/base/Text.h"

namespace engine {

using nlohmann::json;

namespace {

// A record can hold records of its own type; nothing sensible goes deeper than this.
constexpr int kDeepest = 200;

std::string Quoted(const std::string& text) {
  // With replace, bytes that are no valid UTF-8 become the replacement character; by default the
  // library would throw.
  return json(text).dump(-1, ' ', false, json::error_handler_t::replace);
}

template <class Number>
std::string ShortestText(Number number) {
  // JSON has no infinity or NaN. Other numbers get the fewest digits that read back as the same
  // value, in their own type: a float 0.1 gives 0.1 and not the longer digits of its double.
  if (!std::isfinite(number)) return "null";
  char buffer[40];
  return {buffer, std::to_chars(buffer, buffer + sizeof buffer, number).ptr};
}

std::string IntText(const void* value, const TypeInfo& type) {
  // ReadInt gives signed bits, so a large unsigned value arrives negative: the highest 64-bit one
  // comes as -1, and the cast back prints 18446744073709551615.
  const int64_t number = type.ReadInt(value);
  return type.isSigned ? std::to_string(number) : std::to_string(static_cast<uint64_t>(number));
}

class Writer {
 public:
  std::string text;

  void Write(const void* value, const TypeInfo& type) {
    // Counts the levels that are open now, not the values written: 200 may be nested, one more
    // throws.
    if (++m_depth > kDeepest) throw JsonError("the value to write as JSON is nested too deeply");
    switch (type.kind) {
      case TypeKind::Bool:
        text += type.ReadInt(value) ? "true" : "false";
        break;
      case TypeKind::Int:
      case TypeKind::Enum:
        text += IntText(value, type);
        break;
      case TypeKind::Float:
        text += ShortestText(*static_cast<const float*>(value));
        break;
      case TypeKind::Double:
        text += ShortestText(*static_cast<const double*>(value));
        break;
      case TypeKind::String:
        text += Quoted(*static_cast<const std::string*>(value));
        break;
      case TypeKind::Record:
        WriteRecord(value, type);
        break;
      case TypeKind::List:
        WriteList(value, type);
        break;
      case TypeKind::Set:
        WriteSet(value, type);
        break;
      case TypeKind::Map:
        WriteMap(value, type);
        break;
      case TypeKind::Optional:
        if (type.count(value))
          Write(type.at(const_cast<void*>(value), 0), type.element());
        else
          text += "null";
        break;
      default:
        text += "null";
    }
    --m_depth;
  }

 private:
  void WriteRecord(const void* record, const TypeInfo& type) {
    text += '{';
    bool first = true;
    for (const FieldInfo& field : type.fields) {
      const TypeInfo& fieldType = field.type();
      // An empty optional is left out of a record, but written as null in a list, where leaving it
      // out would move the later items.
      if (fieldType.kind == TypeKind::Optional && fieldType.count(field.In(record)) == 0) continue;
      if (fieldType.kind == TypeKind::Opaque) continue;
      if (!std::exchange(first, false)) text += ',';
      text += '"' + field.name + "\":";
      Write(field.In(record), fieldType);
    }
    text += '}';
  }

  void WriteList(const void* list, const TypeInfo& type) {
    text += '[';
    for (size_t i = 0; i < type.count(list); ++i) {
      if (i > 0) text += ',';
      Write(type.at(const_cast<void*>(list), i), type.element());
    }
    text += ']';
  }

  void WriteSet(const void* set, const TypeInfo& type) {
    text += '[';
    type.ForEach(set, [&, first = true](const void* member, const void*) mutable {
      if (!std::exchange(first, false)) text += ',';
      Write(member, type.element());
    });
    text += ']';
  }

  void WriteMap(const void* map, const TypeInfo& type) {
    const TypeInfo& keyType = type.key();
    // JSON allows only text as a key, so a number 7 is written as "7"; ReadMap parses it back.
    const bool isText = keyType.kind == TypeKind::String;
    text += '{';
    type.ForEach(map, [&, first = true](const void* key, const void* value) mutable {
      if (!std::exchange(first, false)) text += ',';
      text += Quoted(isText ? *static_cast<const std::string*>(key) : IntText(key, keyType)) + ':';
      Write(value, type.element());
    });
    text += '}';
  }

  int m_depth = 0;
};

bool ReadInt(const json& source, void* value, const TypeInfo& type) {
  int64_t number = 0;
  // Asked first because is_number_integer is true for unsigned numbers too. A number above the
  // signed range turns negative in the cast: only an unsigned 8-byte type may take those bits, and
  // it skips Fits, which would judge the negative number.
  if (source.is_number_unsigned()) {
    const auto exact = source.get<uint64_t>();
    number = static_cast<int64_t>(exact);
    if (number < 0 && !(type.size == 8 && !type.isSigned)) return false;
    if (number < 0) return type.WriteInt(value, number), true;
  } else if (source.is_number_integer()) {
    number = source.get<int64_t>();
  } else if (source.is_number_float()) {  // some writers give whole numbers a point
    const auto inexact = source.get<double>();
    // Up to this size a double holds every whole number exactly. So 3.0 is read as 3, while 3.5 is
    // refused.
    if (std::abs(inexact) > 9e15 || inexact != std::floor(inexact)) return false;
    number = static_cast<int64_t>(inexact);
  } else {
    return false;
  }
  if (!type.Fits(number)) return false;
  type.WriteInt(value, number);
  return true;
}

// False, and the value as it was, when the source is of another type.
bool Read(const json& source, void* value, const TypeInfo& type, int depth);

void ReadRecord(const json& source, void* record, const TypeInfo& type, int depth) {
  for (const FieldInfo& field : type.fields) {
    // Fields that the source lacks keep their values, as do those whose source is of another type;
    // names that the record doesn't know are ignored.
    const auto found = source.find(field.name);
    if (found != source.end()) Read(*found, field.In(record), field.type(), depth);
  }
}

void ReadList(const json& source, void* list, const TypeInfo& type, int depth) {
  // A list that can grow is replaced. An item of the wrong type still gets its element, so later
  // ones keep their index. One of fixed length is overwritten from the start: with three elements,
  // [1, 2] leaves the third as it was, and a fourth item would be dropped.
  if (!type.fixedLength) {
    if (!type.append) return;
    type.clear(list);
  }
  size_t index = 0;
  for (const json& item : source) {
    if (type.fixedLength && index >= type.count(list)) return;
    Read(item, type.fixedLength ? type.at(list, index++) : type.append(list), type.element(), depth);
  }
}

void ReadSet(const json& source, void* set, const TypeInfo& type, int depth) {
  type.clear(set);
  for (const json& item : source) {
    // Each member is read completely before it is inserted, and one that can't be read is left
    // out.
    const AnyValue member(type.element());
    if (Read(item, member.Get(), type.element(), depth)) type.insert(set, member.Get());
  }
}

void ReadMap(const json& source, void* map, const TypeInfo& type, int depth) {
  type.clear(map);
  const TypeInfo& keyType = type.key();
  const AnyValue key(keyType);
  for (const auto& [name, item] : source.items()) {
    int64_t number = 0;
    if (keyType.kind == TypeKind::String)
      *static_cast<std::string*>(key.Get()) = name;
    else if (ParseInt64(name, number) && keyType.Fits(number))
      keyType.WriteInt(key.Get(), number);
    else
      continue;
    // The entry is made before its value is read, so a key stays even when its value is of the
    // wrong type. Keys that don't fit the key type were skipped above.
    Read(item, type.insert(map, key.Get()), type.element(), depth);
  }
}

bool ReadOptional(const json& source, void* option, const TypeInfo& type, int depth) {
  if (source.is_null()) return type.clear(option), true;
  // A present value is read in place, so a record inside keeps the fields that the source lacks.
  // An empty optional gets a new element, which is removed again if reading fails.
  if (type.count(option)) return Read(source, type.at(option, 0), type.element(), depth);
  const bool read = Read(source, type.append(option), type.element(), depth);
  if (!read) type.clear(option);
  return read;
}

bool Read(const json& source, void* value, const TypeInfo& type, int depth) {
  // The depth is passed by value, so neighbours don't add to each other's count.
  if (++depth > kDeepest) return false;
  switch (type.kind) {
    case TypeKind::Bool:
      if (source.is_boolean()) type.WriteInt(value, source.get<bool>());
      return source.is_boolean();
    case TypeKind::Int:
    case TypeKind::Enum:
      return ReadInt(source, value, type);
    case TypeKind::Float:
      if (source.is_number()) *static_cast<float*>(value) = source.get<float>();
      return source.is_number();
    case TypeKind::Double:
      if (source.is_number()) *static_cast<double*>(value) = source.get<double>();
      return source.is_number();
    case TypeKind::String:
      if (source.is_string()) *static_cast<std::string*>(value) = source.get_ref<const std::string&>();
      return source.is_string();
    case TypeKind::Record:
      if (source.is_object()) ReadRecord(source, value, type, depth);
      return source.is_object();
    case TypeKind::List:
      if (source.is_array()) ReadList(source, value, type, depth);
      return source.is_array();
    case TypeKind::Set:
      if (source.is_array()) ReadSet(source, value, type, depth);
      return source.is_array();
    case TypeKind::Map:
      if (source.is_object()) ReadMap(source, value, type, depth);
      return source.is_object();
    case TypeKind::Optional:
      return ReadOptional(source, value, type, depth);
    default:
      return false;
  }
}

}  // namespace

std::string ToJson(const void* value, const TypeInfo& type) {
  Writer writer;
  writer.Write(value, type);
  return std::move(writer.text);
}

void FromJson(std::string_view text, void* value, const TypeInfo& type) {
  json source;
  try {
    // Parsing ends before the value is touched, so invalid text leaves it unchanged. Valid JSON of
    // another type, such as a list for a record, changes nothing and doesn't throw either.
    source = json::parse(text);
  } catch (const json::exception& error) {
    // Without the library's own mark in brackets.
    const std::string message = error.what();
    throw JsonError("not valid JSON: " + message.substr(message.find("] ") + 2));
  }
  Read(source, value, type, 0);
}

}  // namespace engine
