/*
 * Turns YAML text into a tree of nodes, then fills values in memory from it, guided by their type
 * descriptions. Parse lets yaml-cpp send events to TreeBuilder, which puts each node into the
 * innermost open list or map and copies what aliases stand for. Errors found there end the parse
 * with a YamlError. YamlReader walks the finished tree: Read picks a method by the kind of type,
 * and those methods call Read again for what lies within. Their errors are logged with the place
 * in the file, and reading goes on.
 */
#include "engine/base/Yaml.h"

#include <yaml-cpp/eventhandler.h>
#include <yaml-cpp/exceptions.h>
#include <yaml-cpp/parser.h>

#include <sstream>

#include "engine/base/Log.h"
#include "engine/base/Math.h"
#include "engine/base/Text.h"

namespace engine {

namespace {

// Builds the tree from what the library finds.
class TreeBuilder : public YAML::EventHandler {
 public:
  Yaml root;

  void OnDocumentStart(const YAML::Mark&) override {}
  void OnDocumentEnd() override {}
  void OnNull(const YAML::Mark& mark, YAML::anchor_t) override { Add(mark, Yaml::Kind::Empty); }
  // Puts a full copy of the named node in the alias's place, with the original's line and column,
  // so later errors point there. A list or map gets its name only in Close, so an alias inside it
  // finds nothing.
  void OnAlias(const YAML::Mark& mark, YAML::anchor_t anchor) override {
    if (WantsKey()) throw YAML::ParserException(mark, "a key must be a text");
    const auto named = m_named.find(anchor);
    if (named == m_named.end())
      throw YAML::ParserException(mark, "an alias can't stand within what it names");
    // Counted before the copy is made. Named nodes already have their own aliases filled in, so
    // nested ones count in full: ten aliases to a node of 1,000 bytes add 10,000.
    m_repeated += SizeOf(named->second);
    if (m_repeated > kMostRepeated) throw YAML::ParserException(mark, "aliases repeat too much");
    Add(mark, named->second.kind) = named->second;
  }
  void OnScalar(const YAML::Mark& mark, const std::string&, YAML::anchor_t anchor,
                const std::string& text) override {
    const Yaml& node = Add(mark, Yaml::Kind::Text, text);
    if (anchor) m_named[anchor] = node;
  }
  void OnSequenceStart(const YAML::Mark& mark, const std::string&, YAML::anchor_t anchor,
                       YAML::EmitterStyle::value) override {
    m_open.push_back({&Add(mark, Yaml::Kind::List), anchor});
  }
  void OnSequenceEnd() override { Close(); }
  void OnMapStart(const YAML::Mark& mark, const std::string&, YAML::anchor_t anchor,
                  YAML::EmitterStyle::value) override {
    m_open.push_back({&Add(mark, Yaml::Kind::Map), anchor});
  }
  void OnMapEnd() override { Close(); }

 private:
  struct Open {
    Yaml* node;  // stays where it is: its own siblings come only after it is closed
    YAML::anchor_t anchor;
    bool hasKey = false;
    YAML::Mark key;
  };

  // "<<: *other" gives a map all that the other one has and it hasn't.
  static void Merge(Yaml& map) {
    const Yaml* found = map.Find("<<");
    if (map.kind != Yaml::Kind::Map || !found || found->kind != Yaml::Kind::Map) return;
    // A copy, since Take destroys the node that found points to.
    const Yaml other = *found;
    map.Take("<<");
    for (size_t i = 0; i < other.keys.size(); ++i) {
      // The map's own keys win wherever << stands among them, because the merge waits for the
      // map's end: {a: 1, c: 3} merged into {a: 2} gives {a: 2, c: 3}.
      if (map.Find(other.keys[i])) continue;
      map.keys.push_back(other.keys[i]);
      map.items.push_back(other.items[i]);
    }
  }

  // Merging comes first, so that an alias to this map also gets what it took over from another. An
  // anchor of 0 means there is none.
  void Close() {
    Merge(*m_open.back().node);
    if (const Open& open = m_open.back(); open.anchor) m_named[open.anchor] = *open.node;
    m_open.pop_back();
  }
  static size_t SizeOf(const Yaml& node) {
    size_t size = sizeof node + node.text.size();
    for (const Yaml& item : node.items) size += SizeOf(item);
    return size;
  }

  bool WantsKey() const {
    return !m_open.empty() && m_open.back().node->kind == Yaml::Kind::Map && !m_open.back().hasKey;
  }
  // With nothing open the node is the root, in a list it is the next item, and in a map the calls
  // are in turn key and value. For "a: 1" the first call stores the key and returns the map
  // itself; the second adds the item and returns that.
  Yaml& Add(const YAML::Mark& mark, Yaml::Kind kind, const std::string& text = "") {
    if (m_open.empty()) return Fill(root, mark, kind, text);
    Open& open = m_open.back();
    if (WantsKey()) {
      if (kind != Yaml::Kind::Text) throw YAML::ParserException(mark, "a key must be a text");
      if (open.node->Find(text)) throw YAML::ParserException(mark, "'" + text + "' stands here twice");
      open.node->keys.push_back(text);
      open.hasKey = true;
      open.key = mark;
      return *open.node;
    }
    open.hasKey = false;
    // What has a key stands where that does: it may itself begin some lines later.
    const bool isInMap = open.node->kind == Yaml::Kind::Map;
    return Fill(open.node->items.emplace_back(), isInMap ? open.key : mark, kind, text);
  }
  static Yaml& Fill(Yaml& node, const YAML::Mark& mark, Yaml::Kind kind, const std::string& text) {
    node.kind = kind;
    node.line = mark.line + 1;
    node.column = mark.column + 1;
    node.text = text;
    return node;
  }

  std::vector<Open> m_open;
  std::unordered_map<YAML::anchor_t, Yaml> m_named;  // what aliases can stand for
  // Aliases of aliases could make a small file fill the memory.
  static constexpr size_t kMostRepeated = 16 << 20;
  size_t m_repeated = 0;
};

std::string Place(const std::string& file, int line, int column) {
  return Format("{0}:{1}:{2}: ", file, line, column);
}

std::string NamesOf(const EnumInfo& enumeration) {
  std::string names;
  for (const auto& [name, value] : enumeration.values) names += (names.empty() ? "" : ", ") + name;
  return names;
}

}  // namespace

const Yaml* Yaml::Find(std::string_view key) const {
  const auto found = std::find(keys.begin(), keys.end(), key);
  const auto index = static_cast<size_t>(found - keys.begin());
  return index < items.size() ? &items[index] : nullptr;
}

// Keys and items belong together by index, so both must lose the same one.
void Yaml::Take(std::string_view key) {
  const Yaml* item = Find(key);
  if (!item) return;
  const auto index = item - items.data();
  keys.erase(keys.begin() + index);
  items.erase(items.begin() + index);
}

// Reads the first document only; a text without one gives an Empty node. What TreeBuilder throws
// is also a YAML::Exception, so it leaves here as a YamlError too.
Yaml Yaml::Parse(const std::string& text, const std::string& file) {
  std::istringstream stream(text);
  TreeBuilder builder;
  try {
    YAML::Parser(stream).HandleNextDocument(builder);
  } catch (const YAML::Exception& error) {
    // At the text's end the library has forgotten the column.
    const bool isAtEnd = error.mark.pos >= static_cast<int>(text.size());
    // One past the last character of the last line: "a:\n [" has 5 characters with the break at 2,
    // so the column is 3. Without a break rfind gives npos, and the subtraction wraps round to
    // size + 1.
    const int column = isAtEnd ? static_cast<int>(text.size() - text.rfind('\n')) : error.mark.column + 1;
    throw YamlError(Place(file, error.mark.line + 1, column) + error.msg);
  }
  return std::move(builder.root);
}

void YamlReader::Report(const Yaml& place, const std::string& problem) const {
  Log::Write(LogLevel::Error, Place(m_file, place.line, place.column) + problem);
}

void YamlReader::Expected(const Yaml& source, const std::string& what) const {
  // In the order of Yaml::Kind; the second is blank because a text is quoted instead.
  constexpr const char* kFound[] = {"nothing", "", "a list", "a map"};
  const bool isText = source.kind == Yaml::Kind::Text;
  Report(source, "expected " + what + ", found " +
                     (isText ? "'" + source.text + "'" : kFound[static_cast<int>(source.kind)]));
}

std::string YamlReader::ReadReference(const std::string&, void*, const TypeInfo& type) {
  return "a " + type.name + " can't be named here";
}

void YamlReader::Read(const Yaml& source, void* value, const TypeInfo& type) {
  switch (type.kind) {
    case TypeKind::Enum:
      return ReadEnum(source, value, type);
    case TypeKind::Record:
      return ReadRecord(source, value, type);
    case TypeKind::List:
    case TypeKind::Set:
      return ReadList(source, value, type);
    case TypeKind::Map:
      return ReadMap(source, value, type);
    case TypeKind::Optional:
      if (source.kind == Yaml::Kind::Empty) return type.clear(value);
      // A value that is already there is read over in place, so a map that names some of a
      // record's fields leaves the others as they were.
      return Read(source, type.count(value) ? type.at(value, 0) : type.append(value), type.element());
    case TypeKind::Opaque:
      if (type.variants) return ReadVariant(source, value, type);
      return Report(source, "a " + type.name + " can't be written in a file");
    default:
      return ReadText(source, value, type);
  }
}

void YamlReader::ReadText(const Yaml& source, void* value, const TypeInfo& type) {
  if (type.kind == TypeKind::ObjectReference || type.kind == TypeKind::AssetReference) {
    if (source.kind == Yaml::Kind::Empty) return;
    if (source.kind != Yaml::Kind::Text) return Expected(source, "a " + type.name);
    const std::string problem = ReadReference(source.text, value, type);
    if (!problem.empty()) Report(source, problem);
    return;
  }
  if (type.kind == TypeKind::String) {
    if (source.kind != Yaml::Kind::Text && source.kind != Yaml::Kind::Empty)
      return Expected(source, "a text");
    *static_cast<std::string*>(value) = source.text;
    return;
  }
  // A list, a map or nothing has an empty text, which fails the checks below; Expected then tells
  // its kind.
  const std::string& text = source.text;
  if (type.kind == TypeKind::Bool) {
    if (text != "true" && text != "false") return Expected(source, "true or false");
    return type.WriteInt(value, text == "true");
  }
  if (type.kind == TypeKind::Int) {
    int64_t number = 0;
    if (!ParseInt64(text, number)) return Expected(source, "a whole number");
    if (!type.Fits(number)) return Report(source, text + " is out of range");
    return type.WriteInt(value, number);
  }
  const bool read = type.kind == TypeKind::Float ? ParseFloat(text, *static_cast<float*>(value))
                                                 : ParseDouble(text, *static_cast<double*>(value));
  if (!read) Expected(source, "a number");
}

void YamlReader::ReadEnum(const Yaml& source, void* value, const TypeInfo& type) {
  if (source.kind == Yaml::Kind::List) {  // flags
    int64_t all = 0;
    // Uses value itself as the place for one flag at a time: names that stand for 1 and 4 leave 5
    // at the end, and an empty list leaves 0.
    for (const Yaml& item : source.items) {
      ReadEnum(item, value, type);
      all |= type.ReadInt(value);
    }
    return type.WriteInt(value, all);
  }
  int64_t number = 0;
  if (type.enumeration) {
    if (const auto named = type.enumeration->ValueOf(source.text)) return type.WriteInt(value, *named);
  }
  // Names come first; a number is taken when it fits the type, even if no name has it.
  if (ParseInt64(source.text, number) && type.Fits(number)) return type.WriteInt(value, number);
  Expected(source, type.enumeration ? "one of " + NamesOf(*type.enumeration) : "a number");
}

bool YamlReader::ReadField(const Yaml& source, void* record, const TypeInfo& type, std::string_view name) {
  const FieldInfo* field = type.FindField(name);
  if (field) Read(source, field->In(record), field->type());
  return field != nullptr;
}

// The order of the cases matters, as the special forms must be tried before the general list at
// the end. Fields that aren't written keep their values.
void YamlReader::ReadRecord(const Yaml& source, void* record, const TypeInfo& type) {
  if (source.kind == Yaml::Kind::Empty) return;
  if (source.kind == Yaml::Kind::Map) {
    for (size_t i = 0; i < source.items.size(); ++i)
      if (!ReadField(source.items[i], record, type, source.keys[i]))
        Report(source.items[i], type.name + " has no field '" + source.keys[i] + "'");
    return;
  }
  float number = 0;
  if (&type == &TypeOf<Color>() && ParseColor(source.text, *static_cast<Color*>(record))) return;
  // One number for all parts of a vector, all edges of a rectangle.
  const auto isFloat = [](const FieldInfo& field) { return field.type().kind == TypeKind::Float; };
  // With 0.5 each field of a Vec3 becomes 0.5. A Quat gets no rotation from a single number.
  if (ParseFloat(source.text, number) && &type != &TypeOf<Quat>() &&
      std::all_of(type.fields.begin(), type.fields.end(), isFloat)) {
    for (const FieldInfo& field : type.fields) *static_cast<float*>(field.In(record)) = number;
    return;
  }
  // Must come before the general list below, which would take the angles for the first fields as
  // they are. A list of four goes on to there.
  if (&type == &TypeOf<Quat>() && source.kind == Yaml::Kind::List && source.items.size() == 3) {
    Vec3 degrees;
    Read(source, degrees);
    *static_cast<Quat*>(record) = Quat::Euler(degrees);
    return;
  }
  // Comes before the check for a list, so a record whose only field is a list can be written as
  // that list.
  if (type.fields.size() == 1) return Read(source, type.fields[0].In(record), type.fields[0].type());
  if (source.kind != Yaml::Kind::List) return Expected(source, "the fields of " + type.name);
  // With too many values none is read; with fewer, the fields left over keep theirs.
  if (source.items.size() > type.fields.size())
    return Report(source, type.name + " has only " + std::to_string(type.fields.size()) + " fields");
  for (size_t i = 0; i < source.items.size(); ++i)
    Read(source.items[i], type.fields[i].In(record), type.fields[i].type());
}

void YamlReader::ReadVariant(const Yaml& source, void* pointer, const TypeInfo& type) {
  if (source.kind == Yaml::Kind::Empty) return;
  // A text alone names the class and has no items, so the loop below does nothing. A map without
  // "class" stands for the type's own name.
  const Yaml* name = source.kind == Yaml::Kind::Text ? &source : source.Find("class");
  const VariantInfo* variant = type.FindVariant(name ? name->text : type.name);
  if (!variant) return Expected(name ? *name : source, "the class of a " + type.name);
  void* record = variant->make(pointer);
  for (size_t i = 0; i < source.items.size(); ++i)
    if (source.keys[i] != "class" && !ReadField(source.items[i], record, variant->type(), source.keys[i]))
      Report(source.items[i], variant->type().name + " has no field '" + source.keys[i] + "'");
}

void YamlReader::ReadList(const Yaml& source, void* list, const TypeInfo& type) {
  if (source.kind != Yaml::Kind::List && source.kind != Yaml::Kind::Empty) return Expected(source, "a list");
  // The old elements go even when nothing is written in their place. A type without clear keeps
  // those that aren't written over.
  if (type.clear) type.clear(list);
  const TypeInfo& element = type.element();
  for (size_t i = 0; i < source.items.size(); ++i) {
    if (type.kind == TypeKind::Set) {
      // The member is read completely before it goes in, because a set finds its place by its
      // value.
      const AnyValue member(element);
      Read(source.items[i], member.Get(), element);
      type.insert(list, member.Get());
      continue;
    }
    // With three places, a fourth value (i = 3) is reported and ends the reading, while the first
    // three stay read.
    if (type.fixedLength && i >= type.count(list))
      return Report(source.items[i], "only " + std::to_string(i) + " values fit here");
    Read(source.items[i], type.fixedLength ? type.at(list, i) : type.append(list), element);
  }
}

void YamlReader::ReadMap(const Yaml& source, void* map, const TypeInfo& type) {
  if (source.kind != Yaml::Kind::Map && source.kind != Yaml::Kind::Empty) return Expected(source, "a map");
  type.clear(map);
  for (size_t i = 0; i < source.items.size(); ++i) {
    const AnyValue key(type.key());
    // The key becomes a text node of its own, so that Read can turn it into the map's key type,
    // such as a number; it takes the item's place for error messages.
    Yaml name{Yaml::Kind::Text, source.items[i].line, source.items[i].column, source.keys[i]};
    Read(name, key.Get(), type.key());
    Read(source.items[i], type.insert(map, key.Get()), type.element());
  }
}

}  // namespace engine
