/*
 * Reads a cell by walking its type description: Parse starts Cell::Read at depth 0, and each list,
 * map or record splits its text and calls Read again for the parts, one depth further, or two for
 * a map. An outcome of Failed travels up to Parse, which then resets the value, while the problem
 * text is shared by all depths and may also be set when the outcome is Value. Apart from that,
 * IsNamed matches a written type expression against the same type descriptions, consuming it from
 * the front.
 */
#include "config/CfgParamParser.h"

#include "engine/base/Text.h"

namespace game {

// Moves a final underscore to the front: "Foo_" becomes "_Foo". Other names stay as they are.
std::string CfgParamParser::DataName(const std::string& name) {
  return name.ends_with('_') ? "_" + name.substr(0, name.size() - 1) : name;
}

namespace {

// How a cell becomes a value: blank lists, vectors and the like are absent, which differs from failing.
enum class Outcome { Value, Absent, Failed };

// What one Parse call shares between all depths. The methods are const and still write the
// problem, since it is a reference to the caller's string.
struct Cell {
  std::string_view separators;
  std::string& problem;

  Outcome Fail(std::string text) const {
    problem = std::move(text);
    return Outcome::Failed;
  }
  // Cuts the text at the separator of this depth; empty when there is none.
  std::vector<std::string_view> Split(std::string_view text, size_t depth) const {
    // The callers take an empty result for a failure, so the problem must be set before it is
    // returned.
    if (depth < separators.size()) return engine::Split(text, separators[depth]);
    problem = Format("no separator for depth {0}", depth + 1);
    return {};
  }

  Outcome Read(const TypeInfo& type, std::string_view text, size_t depth, void* value) const;
  Outcome ReadNumber(const TypeInfo& type, std::string_view text, void* value) const;
  Outcome ReadEnum(const TypeInfo& type, std::string_view text, size_t depth, void* value) const;
  Outcome ReadList(const TypeInfo& type, std::string_view text, size_t depth, void* value) const;
  Outcome ReadMap(const TypeInfo& type, std::string_view text, size_t depth, void* value) const;
  Outcome ReadRecord(const TypeInfo& type, std::string_view text, size_t depth, void* value) const;
  Outcome ReadBuffParam(std::string_view text, BuffParam& buff) const;
};

// The word for a record that one cell holds; empty for any other, which stands for a tuple.
std::string_view WordOf(const TypeInfo& type) {
  // Types are compared by address, here and in the readers, so a type needs to have a single
  // TypeInfo.
  const std::pair<const TypeInfo*, std::string_view> words[] = {
      {&TypeOf<Int2>(), "VECTOR2INT"},     {&TypeOf<Vec2>(), "VECTOR2"},
      {&TypeOf<Vec3>(), "VECTOR3"},        {&TypeOf<Vec4>(), "VECTOR4"},
      {&TypeOf<BuffParam>(), "BUFFPARAM"}, {&TypeOf<TrapPlaceInfo>(), "TRAPPLACEINFO"},
  };
  for (const auto& [record, word] : words)
    if (record == &type) return word;
  return {};
}

// The type is known only at run time, so the default comes from a fresh object that is copied over
// the value and destroyed again.
void Clear(const TypeInfo& type, void* value) {
  void* const fresh = type.create();
  type.copy(value, fresh);
  type.destroy(fresh);
}

bool IsBlank(std::string_view text) { return Trim(text).empty(); }

Outcome Cell::Read(const TypeInfo& type, std::string_view text, size_t depth, void* value) const {
  switch (type.kind) {
    case TypeKind::String: {
      std::string& result = *static_cast<std::string*>(value);
      result = text;
      // Turns each backslash followed by n into a line break. The step of the loop moves past the
      // break just written.
      for (size_t at = 0; (at = result.find("\\n", at)) != std::string::npos; ++at)
        result.replace(at, 2, "\n");
      return Outcome::Value;
    }
    case TypeKind::Enum:
      return ReadEnum(type, text, depth, value);
    case TypeKind::List:
      return ReadList(type, text, depth, value);
    case TypeKind::Map:
      return ReadMap(type, text, depth, value);
    case TypeKind::Record:
      // Must come before ReadRecord, which would split the text at a separator instead of looking
      // for the percent sign.
      if (&type == &TypeOf<BuffParam>()) return ReadBuffParam(text, *static_cast<BuffParam*>(value));
      return ReadRecord(type, text, depth, value);
    default:
      return ReadNumber(type, text, value);
  }
}

Outcome Cell::ReadNumber(const TypeInfo& type, std::string_view text, void* value) const {
  // A blank cell thus gives the number type's own default and not the initializer of the field:
  // EffectInfo::Duration begins as -1 but doesn't keep it.
  Clear(type, value);  // whatever the record begins with
  if (IsBlank(text)) return Outcome::Value;
  bool isRead = false;
  if (type.kind == TypeKind::Bool) {
    const bool isTrue = EqualsIgnoringCase(Trim(text), "true");
    type.WriteInt(value, isTrue);
    isRead = isTrue || EqualsIgnoringCase(Trim(text), "false");
  } else if (type.kind == TypeKind::Int) {
    int64_t number = 0;
    // A number outside the type's range isn't written, so the default from Clear stays and the
    // problem is set below.
    isRead = ParseInt64(text, number) && type.Fits(number);
    if (isRead) type.WriteInt(value, number);
  } else {
    std::string digits(text);
    // So "1,234.5" is read as 1234.5. Integers don't get this treatment.
    std::erase(digits, ',');  // groups of thousands
    isRead = type.kind == TypeKind::Float ? ParseFloat(digits, *static_cast<float*>(value))
                                          : ParseDouble(digits, *static_cast<double*>(value));
  }
  if (!isRead) problem = Format("'{0}' is no {1}", text, type.name);
  // Value even for an unreadable number: the problem tells of it, but a list around it keeps its
  // other entries.
  return Outcome::Value;
}

Outcome Cell::ReadEnum(const TypeInfo& type, std::string_view text, size_t depth, void* value) const {
  // Flags are split by the separator of their depth, or by '|' when the separators don't reach
  // that far: "Common|Ground" as a TrapBuffTag is 1 | 8 = 9. The string needs a name because the
  // temporary Cell only views it.
  const std::string ownSeparator(1, depth < separators.size() ? separators[depth] : '|');
  int64_t flags = 0;
  for (const std::string_view part : Cell{ownSeparator, problem}.Split(text, 0)) {
    int64_t number = 0;
    if (const auto known = type.enumeration->ValueOf(part))
      flags |= *known;
    else if (ParseInt64(part, number) && type.Fits(number))
      flags |= number;
    else
      problem = Format("[BaseTypeParser]: Can not parse '{0}' to '{1}'.", part,
                       CfgParamParser::DataName(type.enumeration->name));
  }
  // Parts that are neither a known name nor a fitting number add no flag; the others still count.
  type.WriteInt(value, flags);
  return Outcome::Value;
}

// With "&+*", the text 1*2+3*4&5*6 is cut at '&' in depth 0, at '+' in depth 1, and at '*' in
// depth 2, where each pair is read as a record.
Outcome Cell::ReadList(const TypeInfo& type, std::string_view text, size_t depth, void* value) const {
  if (IsBlank(text)) return Outcome::Absent;
  const auto parts = Split(text, depth);
  for (const std::string_view& part : parts) {
    const Outcome outcome = Read(type.element(), part, depth + 1, type.append(value));
    if (outcome == Outcome::Failed) return outcome;
    // The entry is already appended at this point, so a later absent part stays in the list as a
    // default entry. Only the first one fails the cell. The address comparison needs the loop
    // variable to be a reference.
    if (outcome == Outcome::Absent && &part == parts.data()) return Fail("the first part is empty");
  }
  return parts.empty() ? Outcome::Failed : Outcome::Value;
}

// Uses two separators, one between entries and one between key and value: with ";:" the text
// 1:2;3:4 maps 1 to 2 and 3 to 4. Keys and values that are split themselves begin at depth + 2.
Outcome Cell::ReadMap(const TypeInfo& type, std::string_view text, size_t depth, void* value) const {
  if (IsBlank(text)) return Outcome::Absent;
  const TypeInfo& keyType = type.key();
  // One key object serves all entries; the pointer destroys it with the type's own function on
  // each way out.
  const std::unique_ptr<void, void (*)(void*)> key(keyType.create(), keyType.destroy);
  const auto entries = Split(text, depth);
  for (const std::string_view entry : entries) {
    const auto parts = Split(entry, depth + 1);
    if (parts.empty()) return Outcome::Failed;
    if (parts.size() < 2) return Fail(Format("'{0}' has a key but no value", entry));
    if (Read(keyType, parts[0], depth + 2, key.get()) != Outcome::Value) return Outcome::Failed;
    // The insertion returns only a place, so a key that was there before shows by the count
    // staying the same.
    const size_t before = type.count(value);
    void* const place = type.insert(value, key.get());
    if (type.count(value) == before) return Fail(Format("the key '{0}' stands there twice", parts[0]));
    if (Read(type.element(), parts[1], depth + 2, place) == Outcome::Failed) return Outcome::Failed;
  }
  return entries.empty() ? Outcome::Failed : Outcome::Value;
}

// Vectors and placed traps need all their parts. Any other record stands for a tuple, whose last parts may be
// missing.
Outcome Cell::ReadRecord(const TypeInfo& type, std::string_view text, size_t depth, void* value) const {
  if (IsBlank(text)) return Outcome::Absent;
  const auto parts = Split(text, depth);
  if (parts.empty()) return Outcome::Failed;
  const bool isTuple = WordOf(type).empty();
  // A table gives no switches to its placed traps.
  const size_t wanted = &type == &TypeOf<TrapPlaceInfo>() ? 4 : type.fields.size();
  if (parts.size() > wanted && isTuple) return Fail(Format("'{0}' has more than {1} parts", text, wanted));
  // A wrong number of parts is reported but isn't a failure: no field is touched, and a list
  // around this record goes on with the next entry.
  if (parts.size() != wanted && !isTuple) {
    problem = Format("'{0}' has {1} parts instead of {2}", text, parts.size(), wanted);
    return Outcome::Value;
  }
  // Runs over the parts and not the fields, so the missing last parts of a tuple, and the fields
  // of a placed trap after the fourth, keep their defaults.
  for (size_t i = 0; i < parts.size(); ++i) {
    const FieldInfo& field = type.fields[i];
    if (Read(field.type(), parts[i], depth + 1, field.In(value)) == Outcome::Failed) return Outcome::Failed;
  }
  return Outcome::Value;
}

// "15%" gives a Value of 15, not 0.15, with IsPercentage set; "-0.5" gives -0.5 without it. A
// blank text is an amount of 0 and never absent.
Outcome Cell::ReadBuffParam(std::string_view text, BuffParam& buff) const {
  buff.IsPercentage = text.ends_with('%');
  if (buff.IsPercentage) text.remove_suffix(1);
  return ReadNumber(TypeOf<float>(), text, &buff.Value);
}

// Takes a type expression, in capitals and without blanks, from the front of a text.
struct Expression {
  std::string_view rest;

  // Consumes the word only when it matches.
  bool Take(std::string_view word) {
    if (!rest.starts_with(word)) return false;
    rest.remove_prefix(word.size());
    return true;
  }
  // May leave a part consumed when it fails, so whoever wants to try another spelling must restore
  // rest first.
  bool Take(const TypeInfo& type) {
    switch (type.kind) {
      case TypeKind::String:
        return Take("STRING");
      case TypeKind::Enum:
        return Take(ToUpper(CfgParamParser::DataName(type.enumeration->name)));
      case TypeKind::List:
        return TakeList(type);
      case TypeKind::Map:
        return Take("DICTIONARY<") && Take(type.key()) && Take(",") && Take(type.element()) && Take(">");
      case TypeKind::Record: {
        const std::string_view word = WordOf(type);
        return word.empty() ? TakeTuple(type) : Take(word);
      }
      default:
        return Take(ToUpper(type.name));
    }
  }
  // Accepts both spellings, "LIST<INT>" and "INT[]". The first attempt may have consumed something
  // before it failed, hence the reset. For a list of lists, "INT[][]" takes the inner "INT[]"
  // first and then the last "[]".
  bool TakeList(const TypeInfo& type) {
    const std::string_view all = rest;
    if (Take("LIST<") && Take(type.element()) && Take(">")) return true;
    rest = all;
    return Take(type.element()) && Take("[]");
  }
  bool TakeTuple(const TypeInfo& type) {
    // The first field is preceded by the bracket and the others by a comma, as in "(INT,STRING)".
    for (const FieldInfo& field : type.fields)
      if (!Take(&field == type.fields.data() ? "(" : ",") || !Take(field.type())) return false;
    return Take(")");
  }
};

}  // namespace

bool CfgParamParser::Parse(const TypeInfo& type, std::string_view cell, std::string_view separators,
                           void* value, std::string& problem) {
  if (Cell{separators, problem}.Read(type, cell, 0, value) != Outcome::Failed) return true;
  // A failure can come after some entries were already read, so the partial value is thrown away.
  Clear(type, value);
  return false;
}

bool CfgParamParser::IsNamed(const TypeInfo& type, std::string_view expression) {
  std::string text = ToUpper(std::string(expression));
  std::erase(text, ' ');
  // Only views the text, which therefore has to stay alive and unchanged until the match is done.
  Expression left{text};
  // Something left over means another type: for an int, "INT[]" matches "INT" but leaves "[]".
  return left.Take(type) && left.rest.empty();
}

}  // namespace game
