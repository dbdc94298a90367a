/*
 * Turns the bytes of an archive into values of today's types. ReadArchive builds a graph from the
 * payload, checks the class of its root and hands out the root's fields as StoredValues that still
 * point into the graph. Nothing is converted until StoredValue::CopyTo runs: a Copier then walks
 * the stored nodes and the type description side by side and writes into the target. Misfits are
 * thrown as ArchiveError; a nested record catches them field by field, while elsewhere they go up
 * to the caller.
 */
#include "savedata/StoredFields.h"

#include <limits>

#include "engine/base/Log.h"
#include "savedata/DataTypeBinder.h"

namespace game {

using engine::AnyValue;
using engine::TypeInfo;
using engine::TypeKind;
using Node = ArchiveGraph::Node;
using Kind = ArchiveGraph::Kind;

namespace {

// Copies values out of one graph. An archive may refer to one list many times over: what is copied in all is
// limited.
class Copier {
 public:
  explicit Copier(const ArchiveGraph& graph) : m_graph(graph) {}

  void Copy(const Node& stored, const TypeInfo& type, void* target) {
    // Counted on entry, nested values included: the call after number 500,000 throws, before
    // anything is written for it.
    if (++m_copied > kMost) throw ArchiveError("the archive unfolds to too many values");
    // References are followed first, so the cases below deal with the value itself and not with a
    // pointer to it.
    const Node& node = m_graph.Resolve(stored);
    switch (type.kind) {
      // Truth values take the path of whole numbers and must be stored as an Integer node.
      case TypeKind::Bool:
      case TypeKind::Int:
        return CopyInteger(node, type, target);
      case TypeKind::Enum:
        return CopyEnum(node, type, target);
      case TypeKind::Float:
        *static_cast<float*>(target) = static_cast<float>(Number(node));
        return;
      case TypeKind::Double:
        *static_cast<double*>(target) = Number(node);
        return;
      case TypeKind::String:
        return CopyText(node, target);
      case TypeKind::Record:
        return CopyRecord(node, type, target);
      case TypeKind::List:
        return CopyList(node, type, target);
      case TypeKind::Set:
        return CopySet(node, type, target);
      case TypeKind::Map:
        return CopyMap(node, type, target);
      case TypeKind::Optional:
        type.clear(target);
        // Null leaves the optional empty. Otherwise append makes room for the value and a second
        // Copy fills it, so a filled optional counts twice towards the limit.
        if (node.kind != Kind::Null) Copy(node, type.element(), type.append(target));
        return;
      default:
        break;  // what names an object or an asset has no place in a save
    }
    throw ArchiveError("the field's type can't be stored");
  }

 private:
  static constexpr size_t kMost = 500'000;

  static double Number(const Node& node) {
    // Whole numbers are welcome in floating-point fields, so a field that was once an int can
    // still be read; the reverse throws in CopyInteger.
    if (node.kind == Kind::Integer) return static_cast<double>(node.integer);
    if (node.kind == Kind::Float || node.kind == Kind::Double) return node.number;
    throw ArchiveError("a number was expected");
  }

  static void CopyInteger(const Node& node, const TypeInfo& type, void* target) {
    if (node.kind != Kind::Integer) throw ArchiveError("a whole number was expected");
    // Checked before the write, because a number that is too large would otherwise be cut down to
    // a wrong one without notice.
    if (!type.Fits(node.integer)) throw ArchiveError("a number is too large for its field");
    type.WriteInt(target, node.integer);
  }

  void CopyEnum(const Node& node, const TypeInfo& type, void* target) {
    // An enumeration is stored either as a bare number or as an object that holds the number in
    // value__. Both end in CopyInteger with its checks.
    if (node.kind != Kind::Object) return CopyInteger(node, type, target);
    const Node* value = m_graph.FindMember(node, "value__");
    if (!value) throw ArchiveError("an enumeration has no value");
    CopyInteger(m_graph.Resolve(*value), type, target);
  }

  void CopyText(const Node& node, void* target) {
    auto& text = *static_cast<std::string*>(target);
    if (node.kind == Kind::Null)
      text.clear();
    else if (node.kind == Kind::Text)
      text = m_graph.TextOf(node);
    else
      throw ArchiveError("a text was expected");
  }

  // A field that doesn't fit keeps its default; the others go on.
  void CopyRecord(const Node& node, const TypeInfo& type, void* target) {
    // A null fails here as well, since it isn't an Object; inside another record that field is
    // then logged and passed over.
    if (node.kind != Kind::Object || !DataTypeBinder::Names(m_graph.ClassOf(node), type.fullName))
      throw ArchiveError("a " + type.fullName + " was expected");
    const auto& names = m_graph.MemberNames(node);
    for (size_t i = 0; i < names.size(); ++i) {
      // The type may map a stored name to the one in use today; without such a function the stored
      // name is taken as it is.
      const std::string_view name = type.currentFieldName ? type.currentFieldName(names[i]) : names[i];
      try {
        const auto* field = type.FindField(name);
        if (!field) throw ArchiveError("there is no such field any more");
        Copy(m_graph.Member(node, i), field->type(), field->In(target));
      } catch (const ArchiveError& error) {
        // The count never goes down, so past the limit each further Copy would throw too. The
        // error goes up instead of being logged for every field that is left.
        if (m_copied > kMost) throw;
        engine::Log::Warning("{0}\n{1}", names[i], error.what());
      }
    }
  }

  // The array inside a stored collection, and how many of its elements count.
  const Node* ElementsOf(const Node& node, size_t& count) {
    // Stays 0 wherever null is returned, so the loops of the callers never touch the null pointer.
    count = 0;
    if (node.kind == Kind::Null) return nullptr;
    if (node.kind == Kind::Array) {
      count = m_graph.ArrayLength(node);
      return &node;
    }
    if (node.kind != Kind::Object) throw ArchiveError("a collection was expected");
    // The first of these members that exists decides. If it doesn't lead to an array, the search
    // ends and the collection counts as empty.
    for (const char* name : {"_items", "_array", "KeyValuePairs", "Elements", "Items"}) {
      const Node* member = m_graph.FindMember(node, name);
      if (!member) continue;
      const Node& array = m_graph.Resolve(*member);
      if (array.kind != Kind::Array) break;
      count = m_graph.ArrayLength(array);
      // The array can be longer than the list that used it: with 8 places and a _size of 3, only
      // the first 3 elements count. Without a usable _size the whole array does.
      const Node* size = m_graph.FindMember(node, "_size");
      if (size && size->kind == Kind::Integer && size->integer >= 0)
        count = std::min(count, static_cast<size_t>(size->integer));
      return &array;
    }
    return nullptr;  // an empty set or map has no elements at all
  }

  void CopyList(const Node& node, const TypeInfo& type, void* target) {
    size_t count = 0;
    const Node* elements = ElementsOf(node, count);
    // Cleared only after ElementsOf has accepted the node, so a value that is no collection throws
    // while the target still has its old content.
    type.clear(target);
    for (size_t i = 0; i < count; ++i)
      Copy(m_graph.Element(*elements, i), type.element(), type.append(target));
  }

  void CopySet(const Node& node, const TypeInfo& type, void* target) {
    size_t count = 0;
    const Node* elements = ElementsOf(node, count);
    type.clear(target);
    // Each element is built outside the set and inserted once it is complete, because its place
    // depends on its value.
    const AnyValue member(type.element());
    for (size_t i = 0; i < count; ++i) {
      Copy(m_graph.Element(*elements, i), type.element(), member.Get());
      type.insert(target, member.Get());
    }
  }

  void CopyMap(const Node& node, const TypeInfo& type, void* target) {
    size_t count = 0;
    const Node* elements = ElementsOf(node, count);
    type.clear(target);
    const AnyValue key(type.key());
    for (size_t i = 0; i < count; ++i) {
      const Node& pair = m_graph.Resolve(m_graph.Element(*elements, i));
      // A missing key, a missing value and an entry that is no object all end as a null
      // storedValue, so one check covers the three.
      const Node* storedKey = pair.kind == Kind::Object ? m_graph.FindMember(pair, "key") : nullptr;
      const Node* storedValue = storedKey ? m_graph.FindMember(pair, "value") : nullptr;
      if (!storedValue) throw ArchiveError("a map has an entry without key and value");
      Copy(*storedKey, type.key(), key.Get());
      // The key has to be complete before insert; the value is then copied straight into the place
      // that insert returns.
      Copy(*storedValue, type.element(), type.insert(target, key.Get()));
    }
  }

  const ArchiveGraph& m_graph;
  // Belongs to one Copier, and CopyTo makes a new one each time, so the limit holds for each value
  // taken and not for the archive as a whole.
  size_t m_copied = 0;
};

// A version that is missing, not a whole number, negative or beyond an int reads as 0, so -1 and
// no version at all look the same to the caller.
int VersionOf(const ArchiveGraph& graph, const Node& record, const char* name) {
  const Node* stored = graph.FindMember(record, name);
  if (!stored || stored->kind != Kind::Integer) return 0;
  return stored->integer < 0 || stored->integer > std::numeric_limits<int>::max()
             ? 0
             : static_cast<int>(stored->integer);
}

}  // namespace

void StoredValue::CopyTo(const TypeInfo& type, void* target) const {
  if (m_node) return Copier(*m_graph).Copy(*m_node, type, target);
  // A value made by an upgrade isn't converted: its type must be the very one asked for, so an int
  // set for a float field throws. A StoredValue that was never filled has no type and throws too.
  if (m_type != &type) throw ArchiveError("an upgraded value doesn't fit its field");
  type.copy(target, m_made.get());
}

void StoredFields::Add(const std::string& name, StoredValue value) {
  // Two stored names can map to the same current name, and neither may silently replace the other.
  // Set, in contrast, overwrites on purpose.
  if (m_values.Contains(name)) throw ArchiveError("the archive has the field " + name + " twice");
  m_values[name] = std::move(value);
}

StoredRecord ReadArchive(std::string payload, const TypeInfo& type) {
  // Shared, because every StoredValue points to a node inside the graph and has to keep it alive
  // after this function returns.
  const auto graph = std::make_shared<const ArchiveGraph>(std::move(payload));
  const Node& root = graph->Root();
  if (root.kind != Kind::Object) throw ArchiveError("the archive holds no record");
  const std::string& className = graph->ClassOf(root);
  if (!DataTypeBinder::Names(className, type.fullName))
    throw ArchiveError("the archive holds a " + className + ", not a " + type.fullName);
  StoredRecord record;
  record.majorVersion = VersionOf(*graph, root, "Version_Major");
  record.minorVersion = VersionOf(*graph, root, "Version_Minor");
  const auto& names = graph->MemberNames(root);
  for (size_t i = 0; i < names.size(); ++i) {
    // The versions go into their own members of the record; upgrades and fields don't see them as
    // values.
    if (names[i] == "Version_Major" || names[i] == "Version_Minor") continue;
    const std::string_view name = type.currentFieldName ? type.currentFieldName(names[i]) : names[i];
    record.fields.Add(std::string(name), StoredValue(graph, graph->Member(root, i)));
  }
  return record;
}

}  // namespace game
