/*
 * Turns a record into archive bytes by walking its reflected TypeInfo, with no code per record
 * type. Write puts down the header, the libraries and the root, then empties a queue: collections
 * and reference records leave only an id in their member's place, and their objects follow later.
 * Describe gives a type its stored name and code; BeginClass spells a class out once, and
 * BeginKnownClass points back to it from then on. The queue holds bare pointers into the record,
 * which must stay alive and unchanged until Write returns.
 */
#include "savedata/ArchiveWriter.h"

#include <cstring>
#include <deque>
#include <set>

#include "savedata/BinaryFormat.h"

namespace game {

using namespace binaryformat;
using engine::TypeInfo;
using engine::TypeKind;

namespace {

// The libraries that classes come from, by their ids in the archive. The first goes without saying.
enum Library : uint32_t { kBase, kGame, kCore, kSystem, kLibraryCount };
// Indexed by Library, so both must keep the same order. Entry 0 is used only inside generic names.
constexpr const char* kLibraries[kLibraryCount] = {
    "mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089",
    "Tarnwick, Version=1.0.0.0, Culture=neutral, PublicKeyToken=null",
    "System.Core, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089",
    "System, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089"};

// Records that the format takes for values: they stand in the place of their member, where others are
// referred to.
bool IsValueRecord(const TypeInfo& type) {
  // A listed record is written in place by WriteMember, so changing this list changes the layout
  // of the archive.
  static const std::set<std::string_view> names{
      "AccountBaseInfo",        "BreakToolData", "DailyPickConfig", "LevelExtraData",
      "LevelPropertyData",      "Money_pick",    "PlacedTrapData",  "SerializableVector2Int",
      "SerializableVector3Int", "TrapPlaceInfo", "TurnTableStruct"};
  // "A.B+C" is looked up as "C". With neither sign in the name, npos + 1 wraps to 0 and the whole
  // name is kept.
  return names.contains(std::string_view(type.fullName).substr(type.fullName.find_last_of(".+") + 1));
}

// How the format names a type, and how it is stored as a member.
struct StoredType {
  // Primitives and strings have a name too, though their members don't store it: Argument needs it
  // for generic names.
  std::string name;
  uint8_t binaryType = BinaryType::Class;
  // Counts only for Primitive and PrimitiveArray.
  uint8_t primitive = Primitive::None;
  Library library = kBase;
};

StoredType PrimitiveType(const TypeInfo& type) {
  switch (type.kind) {
    case TypeKind::Bool:
      return {"System.Boolean", BinaryType::Primitive, Primitive::Boolean};
    case TypeKind::Float:
      return {"System.Single", BinaryType::Primitive, Primitive::Single};
    case TypeKind::Double:
      return {"System.Double", BinaryType::Primitive, Primitive::Double};
    default:
      break;
  }
  // The size alone picks the name, not the sign. WriteMember copies type.size bytes, so the width
  // named here has to agree with it.
  switch (type.size) {
    case 1:
      return {"System.Byte", BinaryType::Primitive, Primitive::Byte};
    case 2:
      return {"System.Int16", BinaryType::Primitive, Primitive::Int16};
    case 4:
      return {"System.Int32", BinaryType::Primitive, Primitive::Int32};
    default:
      return {"System.Int64", BinaryType::Primitive, Primitive::Int64};
  }
}

// Declared ahead because a generic name describes its arguments, which may be generic themselves.
StoredType Describe(const TypeInfo& type);

// An int becomes "[System.Int32, mscorlib, ...]". The brackets part the commas of the library's
// name from those between arguments.
std::string Argument(const TypeInfo& type) {
  const StoredType stored = Describe(type);
  return "[" + stored.name + ", " + kLibraries[stored.library] + "]";
}

// A type with a key gets two arguments, the key first.
StoredType Generic(const char* name, const TypeInfo& type, Library library = kBase) {
  std::string arguments = type.key ? Argument(type.key()) + "," : "";
  arguments += Argument(type.element());
  // A SystemClass is stored without a library id, a Class with one.
  return {std::string("System.Collections.Generic.") + name + "[" + arguments + "]",
          library == kBase ? BinaryType::SystemClass : BinaryType::Class, Primitive::None, library};
}

// Recurses through keys and elements but stops at a record's name, so a record that holds a list
// of its own kind doesn't loop.
StoredType Describe(const TypeInfo& type) {
  switch (type.kind) {
    case TypeKind::Bool:
    case TypeKind::Int:
    case TypeKind::Float:
    case TypeKind::Double:
      return PrimitiveType(type);
    case TypeKind::String:
      return {"System.String", BinaryType::String};
    case TypeKind::Enum:
    case TypeKind::Record:
      // Leaves binaryType at Class, which makes TypeDetails add the name and the library id.
      return {.name = type.fullName, .library = kGame};
    case TypeKind::List:
      return type.name == "stack" ? Generic("Stack`1", type, kSystem) : Generic("List`1", type);
    case TypeKind::Set:
      return type.name == "sorted set" ? Generic("SortedSet`1", type, kSystem)
                                       : Generic("HashSet`1", type, kCore);
    case TypeKind::Map:
      return Generic("Dictionary`2", type);
    case TypeKind::Optional:
      // Whether an optional is set shows only in its value, where WriteMember puts a Null for an
      // empty one.
      return Describe(type.element());
    default:
      break;  // what names an object or an asset has no place in a save
  }
  // Thrown while members are being described, so it leaves Write before any bytes are handed out.
  throw std::logic_error("a save record holds a " + type.name + ", which has no stored form");
}

// Good for one archive: ids, known classes and bytes build up in it, and Write moves the bytes
// out.
class ArchiveWriter {
 public:
  std::string Write(const TypeInfo& type, const void* record, int majorVersion, int minorVersion) {
    Byte(Record::Header);
    // m_lastId starts at 4, so the root gets 5 and no object shares an id with libraries 1 to 3.
    const uint32_t root = NewId();
    // Root id, header id -1, then version 1.0 of the format.
    for (const uint32_t number : {root, ~0u, 1u, 0u}) Number(number);
    for (const Library library : {kGame, kCore, kSystem}) {
      Byte(Record::Library);
      Number(library);
      Text(kLibraries[library]);
    }
    WriteRoot(root, type, record, majorVersion, minorVersion);
    // Writing an object may queue others, so this runs until none are left. Nesting through
    // references lengthens the queue, not the call stack.
    while (!m_pending.empty()) {
      const Pending next = m_pending.front();
      m_pending.pop_front();
      if (next.part == Part::Whole)
        WriteObject(next.id, *next.type, next.value);
      else
        WriteArray(next.id, *next.type, next.value);
    }
    Byte(Record::End);
    return std::move(m_bytes);
  }

 private:
  // Objects are stored one after the other, and name one another by id.
  enum class Part { Whole, Elements };
  // For Elements, type is still the collection's, since WriteArray needs its kind and count.
  struct Pending {
    uint32_t id;
    const TypeInfo* type;
    const void* value;
    Part part;
  };
  struct Member {
    std::string name;
    StoredType type;
  };

  // Members are stored by position, so the values must follow in exactly the order described: both
  // versions, then the fields.
  void WriteRoot(uint32_t id, const TypeInfo& type, const void* record, int majorVersion, int minorVersion) {
    const StoredType integer = PrimitiveType(engine::TypeOf<int>());
    std::vector<Member> members{{"Version_Major", integer}, {"Version_Minor", integer}};
    for (const auto& field : type.fields) members.push_back({field.name, Describe(field.type())});
    BeginClass(id, Describe(type), type.fullName, members);
    Number(majorVersion);
    Number(minorVersion);
    for (const auto& field : type.fields) WriteMember(field.type(), field.In(record));
  }

  // Only what Refer queues as Whole comes here. The default takes lists and stacks, which share
  // one TypeKind.
  void WriteObject(uint32_t id, const TypeInfo& type, const void* value) {
    switch (type.kind) {
      case TypeKind::Record:
        return WriteRecord(id, type, value);
      case TypeKind::Map:
        return WriteMap(id, type, value);
      case TypeKind::Set:
        return WriteSet(id, type, value);
      default:
        return WriteList(id, type, value);
    }
  }

  // The description is written once per fullName, the values each time.
  void WriteRecord(uint32_t id, const TypeInfo& type, const void* record) {
    if (!BeginKnownClass(id, type.fullName)) {
      std::vector<Member> members;
      for (const auto& field : type.fields) members.push_back({field.name, Describe(field.type())});
      BeginClass(id, Describe(type), type.fullName, members);
    }
    for (const auto& field : type.fields) WriteMember(field.type(), field.In(record));
  }

  // An empty list still refers to an array, of length 0, so one description serves every size.
  void WriteList(uint32_t id, const TypeInfo& type, const void* list) {
    const StoredType stored = Describe(type);
    const bool stack = type.name == "stack";
    if (!BeginKnownClass(id, stored.name))
      BeginClass(id, stored, stored.name,
                 {{stack ? "_array" : "_items", ArrayOf(type)}, {"_size", Int()}, {"_version", Int()}});
    Refer(type, list, Part::Elements);
    Number(static_cast<int32_t>(type.count(list)));
    Number(0);
  }

  void WriteSet(uint32_t id, const TypeInfo& type, const void* set) {
    if (type.name != "sorted set") return WriteHashed(id, type, set, "Capacity", "Elements");
    // A sorted set of 3 stores Count 3, comparer, Version 0, Items; a hashed one stores Version 0,
    // comparer, Capacity 3, Elements.
    WriteMembers(id, type, set, {{"Count", Int()}, {"Comparer", Comparer(type, true)}, {"Version", Int()}},
                 "Items", true);
  }

  void WriteMap(uint32_t id, const TypeInfo& type, const void* map) {
    WriteHashed(id, type, map, "HashSize", "KeyValuePairs");
  }

  void WriteHashed(uint32_t id, const TypeInfo& type, const void* collection, std::string size,
                   std::string elements) {
    WriteMembers(id, type, collection,
                 {{"Version", Int()}, {"Comparer", Comparer(type, false)}, {size, Int()}}, elements, false);
  }

  // Its elements follow three members, of which the first or the last counts them.
  void WriteMembers(uint32_t id, const TypeInfo& type, const void* collection, std::vector<Member> members,
                    std::string elements, bool beginsWithCount) {
    const StoredType stored = Describe(type);
    const auto count = static_cast<int32_t>(type.count(collection));
    // Must agree with the test at the end: a member described but not written would shift all that
    // follows.
    if (count > 0) members.push_back({elements, ArrayOf(type)});
    if (!BeginKnownClass(id, Variant(stored, count))) BeginClass(id, stored, Variant(stored, count), members);
    Number(beginsWithCount ? count : 0);
    // Stands in place between the two numbers, so the comparer has to be the second member in the
    // callers' lists.
    WriteComparer(members[1].type);
    Number(beginsWithCount ? 0 : count);
    if (count > 0) Refer(type, collection, Part::Elements);
  }

  // The elements of a collection, as an array of their own.
  void WriteArray(uint32_t id, const TypeInfo& type, const void* collection) {
    // Cast because Number writes as many bytes as its argument has.
    const auto count = static_cast<int32_t>(type.count(collection));
    if (type.kind == TypeKind::Map) {
      BeginArray(id, count, Pair(type));
      // Pairs are stored in place, but a value inside one may be queued by address, so that
      // address must outlast the callback.
      type.ForEach(collection, [&](const void* key, const void* value) { WritePair(type, key, value); });
      return;
    }
    const TypeInfo& element = type.element();
    BeginArray(id, count, Describe(element));
    if (type.kind == TypeKind::Set) {
      type.ForEach(collection, [&](const void* member, const void*) { WriteMember(element, member); });
      return;
    }
    for (int i = 0; i < count; ++i)
      WriteMember(element, type.at(const_cast<void*>(collection), static_cast<size_t>(i)));
  }

  void WritePair(const TypeInfo& map, const void* key, const void* value) {
    const StoredType pair = Pair(map);
    const uint32_t id = NewId();
    if (!BeginKnownClass(id, pair.name))
      BeginClass(id, pair, pair.name, {{"key", Describe(map.key())}, {"value", Describe(map.element())}});
    WriteMember(map.key(), key);
    WriteMember(map.element(), value);
  }

  void WriteMember(const TypeInfo& type, const void* value) {
    switch (type.kind) {
      case TypeKind::Bool:
      case TypeKind::Int:
      case TypeKind::Float:
      case TypeKind::Double:
        // No record byte: the class or array description has already told the type.
        m_bytes.append(static_cast<const char*>(value), type.size);
        return;
      case TypeKind::String:
        Byte(Record::String);
        // Each string gets a new id, so equal texts are stored again.
        Number(NewId());
        Text(*static_cast<const std::string*>(value));
        return;
      // An object with the single member value__, four bytes whatever type.size is, to match Int()
      // in its description.
      case TypeKind::Enum: {
        const uint32_t id = NewId();
        if (!BeginKnownClass(id, type.fullName))
          BeginClass(id, Describe(type), type.fullName, {{"value__", Int()}});
        Number(static_cast<int32_t>(type.ReadInt(value)));
        return;
      }
      case TypeKind::Optional:
        if (type.count(value) == 0)
          Byte(Record::Null);
        else
          WriteMember(type.element(), type.at(const_cast<void*>(value), 0));
        return;
      default:
        // A value record goes down here with its contents; the rest leave a reference and wait in
        // the queue.
        if (type.kind == TypeKind::Record && IsValueRecord(type)) return WriteRecord(NewId(), type, value);
        Refer(type, value, Part::Whole);
    }
  }

  // The id is taken now, so that the reference can name an object that is written later under the
  // same id.
  void Refer(const TypeInfo& type, const void* value, Part part) {
    const uint32_t id = NewId();
    Byte(Record::Reference);
    Number(id);
    m_pending.push_back({id, &type, value, part});
  }

  // It has no members, so the opening is the whole object.
  void WriteComparer(const StoredType& type) {
    const uint32_t id = NewId();
    if (!BeginKnownClass(id, type.name)) BeginClass(id, type, type.name, {});
  }

  static StoredType Int() { return PrimitiveType(engine::TypeOf<int32_t>()); }
  static StoredType Pair(const TypeInfo& map) { return Generic("KeyValuePair`2", map); }
  // Compares a map's keys or a set's members. Enums get their own comparer only when hashed.
  static StoredType Comparer(const TypeInfo& collection, bool sorted) {
    const TypeInfo& member = collection.key ? collection.key() : collection.element();
    const char* name = sorted                          ? "GenericComparer`1"
                       : member.kind == TypeKind::Enum ? "ObjectEqualityComparer`1"
                                                       : "GenericEqualityComparer`1";
    return {std::string("System.Collections.Generic.") + name + "[" + Argument(member) + "]",
            BinaryType::SystemClass};
  }
  // Ints give a PrimitiveArray of Int32, strings a StringArray, and a record "Name[]" in the
  // record's own library.
  static StoredType ArrayOf(const TypeInfo& collection) {
    StoredType element = collection.kind == TypeKind::Map ? Pair(collection) : Describe(collection.element());
    if (element.binaryType == BinaryType::Primitive)
      return {"", BinaryType::PrimitiveArray, element.primitive};
    if (element.binaryType == BinaryType::String) return {"", BinaryType::StringArray};
    return {element.name + "[]", element.binaryType, Primitive::None, element.library};
  }
  // Empty collections lack a member: they have a class description of their own.
  static std::string Variant(const StoredType& type, int count) {
    // The suffix is only a key for m_described; BeginClass writes type.name without it.
    return type.name + (count > 0 ? "" : " empty");
  }

  // A class that has been described before is named by the object that described it.
  bool BeginKnownClass(uint32_t id, const std::string& key) {
    // On false nothing has been written, and the caller must go on to BeginClass with the same id
    // and key.
    const auto known = m_described.find(key);
    if (known == m_described.end()) return false;
    Byte(Record::ClassWithId);
    Number(id);
    Number(known->second);
    return true;
  }

  void BeginClass(uint32_t id, const StoredType& type, const std::string& key,
                  const std::vector<Member>& members) {
    m_described[key] = id;
    const bool system = type.binaryType == BinaryType::SystemClass;
    Byte(system ? Record::SystemClassWithTypes : Record::ClassWithTypes);
    Number(id);
    Text(type.name);
    Number(static_cast<int32_t>(members.size()));
    // The format wants all names, then all type codes, then all details, hence three loops.
    for (const Member& member : members) Text(member.name);
    for (const Member& member : members) m_bytes += static_cast<char>(member.type.binaryType);
    for (const Member& member : members) TypeDetails(member.type);
    if (!system) Number(type.library);
  }

  // Primitive and string arrays have shorter records; the others spell out their element type.
  void BeginArray(uint32_t id, int32_t count, const StoredType& element) {
    if (element.binaryType == BinaryType::Primitive) {
      Byte(Record::PrimitiveArray);
      Number(id);
      Number(count);
      m_bytes += static_cast<char>(element.primitive);
    } else if (element.binaryType == BinaryType::String) {
      Byte(Record::StringArray);
      Number(id);
      Number(count);
    } else {
      Byte(Record::BinaryArray);
      Number(id);
      m_bytes += '\0';  // one dimension, from 0
      Number(1);
      Number(count);
      m_bytes += static_cast<char>(element.binaryType);
      TypeDetails(element);
    }
  }

  // Strings and string arrays add nothing, as their code says it all.
  void TypeDetails(const StoredType& type) {
    if (type.binaryType == BinaryType::Primitive || type.binaryType == BinaryType::PrimitiveArray)
      m_bytes += static_cast<char>(type.primitive);
    if (type.binaryType == BinaryType::SystemClass || type.binaryType == BinaryType::Class) Text(type.name);
    if (type.binaryType == BinaryType::Class) Number(type.library);
  }

  uint32_t NewId() { return ++m_lastId; }
  void Byte(Record record) { m_bytes += static_cast<char>(record); }
  // T sets the width: int32_t and Library take four bytes. They go out in the machine's order, and
  // the format is little-endian.
  template <class T>
  void Number(T value) {
    m_bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
  }
  // The length counts bytes, not characters, and goes seven bits at a time, lowest first, with the
  // high bit set while more follow: 300 becomes AC 02.
  void Text(std::string_view text) {
    size_t length = text.size();
    for (; length >= 0x80; length >>= 7) m_bytes += static_cast<char>(0x80 | (length & 0x7F));
    m_bytes += static_cast<char>(length);
    m_bytes += text;
  }

  std::string m_bytes;
  uint32_t m_lastId = kLibraryCount;
  // From a class name or Variant to the id of the object that described it.
  std::unordered_map<std::string, uint32_t> m_described;
  std::deque<Pending> m_pending;
};

}  // namespace

// The type has to be a record, as WriteRoot stores its fields. Throws std::logic_error for a field
// without a stored form.
std::string WriteArchive(const TypeInfo& type, const void* record, int majorVersion, int minorVersion) {
  return ArchiveWriter().Write(type, record, majorVersion, minorVersion);
}

}  // namespace game
