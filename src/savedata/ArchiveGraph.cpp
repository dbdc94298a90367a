/*
 * Parses an archive's payload into flat tables of classes, objects, arrays, texts and nodes that
 * refer to each other by index. GraphReader goes through the bytes once: Read takes the header and
 * then records up to End, and whatever can be referred to is filed in m_byId under its stored id.
 * References stay ids until Resolve looks them up, so one may come before its target. Reads are
 * checked against the bytes left, and the limits below bound what a payload can make the reader
 * allocate or nest.
 */
#include "savedata/ArchiveGraph.h"

#include <cstring>

#include "savedata/BinaryFormat.h"

namespace game {

using namespace binaryformat;

namespace {
// Each level takes several nested calls, so without a limit a deep payload could exhaust the
// stack.
constexpr int kDeepest = 100;           // objects inside objects
constexpr size_t kMostNulls = 100'000;  // a run of them takes five bytes, whatever its length
constexpr size_t kLargest = 2'000'000;  // bytes; the largest real archives have a tenth of it
constexpr size_t kMostClasses = 10'000;
constexpr size_t kMostMembers = 1'000'000;  // objects of a known class take few bytes for many members
}  // namespace

class GraphReader {
 public:
  // m_bytes only views the graph's payload, which has to be in place before and mustn't change
  // during the read.
  explicit GraphReader(ArchiveGraph& graph) : m_graph(graph), m_bytes(graph.m_payload) {}

  void Read() {
    if (Byte() != static_cast<uint8_t>(Record::Header)) throw ArchiveError("the archive has no header");
    const uint32_t root = Id();
    // The rest of the header, which the reader doesn't use.
    Skip(12);
    while (ReadRecord()) {
    }
    // Looked up after the last record, because the header names the root before it has been read.
    const auto found = m_graph.m_byId.find(root);
    if (found == m_graph.m_byId.end()) throw ArchiveError("the archive has no root object");
    m_graph.m_root = found->second;
  }

 private:
  using Node = ArchiveGraph::Node;
  using Kind = ArchiveGraph::Kind;

  // False at the end of the message.
  bool ReadRecord() {
    const auto record = static_cast<Record>(Byte());
    if (record == Record::End) return false;
    // Null, Reference and the other records that only make sense as a value fall into the default
    // case there and throw.
    ReadReferenceable(record, 0);
    return true;
  }

  // A value in the place of a member or element that isn't primitive. Libraries may stand before it.
  Node ReadValue(int depth) {
    auto record = static_cast<Record>(Byte());
    while (record == Record::Library) {
      ReadReferenceable(record, depth);
      record = static_cast<Record>(Byte());
    }
    // An empty Node stands for null, here as in slots that are reserved and never filled.
    if (record == Record::Null) return {};
    if (record == Record::Reference) {
      Node node;
      node.kind = Kind::Reference;
      // Holds the stored id, where the other kinds that use index have a position in one of the
      // graph's tables.
      node.index = Id();
      return node;
    }
    if (record == Record::PrimitiveTyped) return ReadPrimitive(Byte());
    return ReadReferenceable(record, depth);
  }

  Node ReadReferenceable(Record record, int depth) {
    // Grows by one for each value inside an object or array: 100 still passes, 101 throws.
    if (depth > kDeepest) throw ArchiveError("the archive's objects are nested too deeply");
    switch (record) {
      case Record::Library:
        Id();
        Text();
        return {};
      case Record::ClassWithId: {
        const uint32_t id = Id();
        // The second id names an earlier object of the same class, whose list of members is used
        // again instead of being stored twice.
        const auto known = m_classOfId.find(Id());
        if (known == m_classOfId.end()) throw ArchiveError("the archive names an unknown class");
        return ReadObject(id, known->second, depth);
      }
      case Record::SystemClass:
      case Record::ClassWithMembers:
        throw ArchiveError("the archive has a class without member types");
      case Record::SystemClassWithTypes:
      case Record::ClassWithTypes: {
        const uint32_t id = Id();
        const uint32_t classIndex = ReadClass();
        // This form carries one more id, which is read just to get past it.
        if (record == Record::ClassWithTypes) Id();
        return ReadObject(id, classIndex, depth);
      }
      case Record::String: {
        const uint32_t id = Id();
        return Keep(id, MakeText(Text()));
      }
      case Record::BinaryArray:
        return ReadBinaryArray(depth);
      case Record::PrimitiveArray: {
        const uint32_t id = Id();
        // Read before the call, since the type byte comes after the count and C++ doesn't fix the
        // order in which function arguments are evaluated.
        const size_t count = Count();
        return ReadElements(id, count, {BinaryType::Primitive, Byte()}, depth);
      }
      case Record::ObjectArray:
      case Record::StringArray: {
        const uint32_t id = Id();
        // Strings are read like other objects, because ReadValue tells from each element's record
        // what it is.
        return ReadElements(id, Count(), {BinaryType::Object, 0}, depth);
      }
      default:
        throw ArchiveError("the archive has an unknown kind of record");
    }
  }

  uint32_t ReadClass() {
    if (m_graph.m_classes.size() >= kMostClasses) throw ArchiveError("the archive has too many classes");
    ArchiveGraph::Class result;
    result.name = Text();
    const size_t count = CountWithin(2);  // each has a name and a type
    // All names come first, then all type bytes, then the details of the types that have some, so
    // these loops can't be merged.
    for (size_t i = 0; i < count; ++i) result.members.emplace_back(Text());
    for (size_t i = 0; i < count; ++i) result.types.push_back({Byte(), 0});
    for (auto& type : result.types) type.primitive = ReadTypeDetails(type.binaryType);
    m_graph.m_classes.push_back(std::move(result));
    return static_cast<uint32_t>(m_graph.m_classes.size() - 1);
  }

  // Reads what follows a type byte and returns the primitive type, or 0 where there is none. Names
  // and ids are read although nobody needs them, because the next read has to start behind them.
  uint8_t ReadTypeDetails(uint8_t binaryType) {
    switch (binaryType) {
      case BinaryType::Primitive:
      case BinaryType::PrimitiveArray:
        return Byte();
      case BinaryType::SystemClass:
        Text();
        return 0;
      case BinaryType::Class:
        Text();
        Id();
        return 0;
      case BinaryType::String:
      case BinaryType::Object:
      case BinaryType::ObjectArray:
      case BinaryType::StringArray:
        return 0;
      default:
        throw ArchiveError("the archive has an unknown member type");
    }
  }

  Node ReadObject(uint32_t id, uint32_t classIndex, int depth) {
    // Filed before the members are read, since an object among them may name this id to share its
    // class.
    m_classOfId[id] = classIndex;
    const size_t members = m_graph.m_classes[classIndex].members.size();
    // Reserved together, so the members lie in a row although nested values add their own: three
    // members from 10 on take 10 to 12, and a nested object starts at 13 or later.
    const uint32_t first = Reserve(members);
    m_graph.m_objects.push_back({classIndex, first});
    Node node;
    node.kind = Kind::Object;
    node.index = static_cast<uint32_t>(m_graph.m_objects.size() - 1);
    Keep(id, node);
    for (size_t i = 0; i < members; ++i) {
      // A copy, because reading a nested value can add to m_classes and move its elements.
      const ArchiveGraph::MemberType type = m_graph.m_classes[classIndex].types[i];
      // Read into a local first: nested values resize m_nodes, so a reference to the slot taken
      // before the read could dangle.
      const Node value =
          type.binaryType == BinaryType::Primitive ? ReadPrimitive(type.primitive) : ReadValue(depth + 1);
      m_graph.m_nodes[first + i] = value;
    }
    return node;
  }

  Node ReadBinaryArray(int depth) {
    const uint32_t id = Id();
    const uint8_t shape = Byte();
    const uint32_t rank = Id();
    if (shape != 0 || rank != 1) throw ArchiveError("the archive has an array of several dimensions");
    const size_t count = Count();
    const uint8_t type = Byte();
    return ReadElements(id, count, {type, ReadTypeDetails(type)}, depth);
  }

  Node ReadElements(uint32_t id, size_t count, ArchiveGraph::MemberType type, int depth) {
    // Primitive elements take a byte or more; others may be runs of nulls, which are counted as they come.
    if (type.binaryType == BinaryType::Primitive && count > Left())
      throw ArchiveError("an array is longer than its archive");
    // With 50 bytes left, a count of up to 100,050 passes: one byte for each element that isn't in
    // a run, plus the most nulls that runs may cover.
    if (count > Left() + kMostNulls) throw ArchiveError("an array is longer than its archive");
    const uint32_t first = Reserve(count);
    m_graph.m_arrays.push_back({first, static_cast<uint32_t>(count)});
    Node node;
    node.kind = Kind::Array;
    node.index = static_cast<uint32_t>(m_graph.m_arrays.size() - 1);
    Keep(id, node);
    for (size_t i = 0; i < count; ++i) {
      if (type.binaryType == BinaryType::Primitive) {
        const Node value = ReadPrimitive(type.primitive);
        m_graph.m_nodes[first + i] = value;
        continue;
      }
      if (const size_t nulls = ReadNullRun()) {
        if (nulls > count - i) throw ArchiveError("an array has more elements than it says");
        // The loop adds the last step itself: a run of 4 at index 2 covers 2 to 5, and reading
        // goes on at 6. The slots keep the empty nodes from Reserve.
        i += nulls - 1;
        continue;
      }
      const Node value = ReadValue(depth + 1);
      m_graph.m_nodes[first + i] = value;
    }
    return node;
  }

  // The length of a run of nulls that stands here; 0 when something else does.
  size_t ReadNullRun() {
    // Needed because the next line looks at a byte without taking it, so that ReadValue still
    // finds the record when it isn't a run.
    if (Left() == 0) throw ArchiveError("the archive ends too early");
    const auto record = static_cast<Record>(m_bytes[m_at]);
    size_t length = 0;
    if (record == Record::ShortNullRun) {
      ++m_at;
      length = Byte();
    } else if (record == Record::NullRun) {
      ++m_at;
      length = Id();
    } else {
      return 0;
    }
    // Adds up over the whole archive, so many short runs meet the same limit as a long one. A
    // length of 0 has to throw, as returning it would mean that no run stands here.
    m_nulls += length;
    if (length == 0 || m_nulls > kMostNulls) throw ArchiveError("the archive has a wrong run of nulls");
    return length;
  }

  Node ReadPrimitive(uint8_t type) {
    Node node;
    node.kind = Kind::Integer;
    switch (type) {
      case Primitive::Boolean:
        node.integer = Byte() != 0;
        return node;
      case Primitive::Byte:
        node.integer = Byte();
        return node;
      case Primitive::SByte:
        node.integer = Number<int8_t>();
        return node;
      case Primitive::Int16:
        node.integer = Number<int16_t>();
        return node;
      case Primitive::UInt16:
        node.integer = Number<uint16_t>();
        return node;
      case Primitive::Int32:
        node.integer = Number<int32_t>();
        return node;
      case Primitive::UInt32:
        node.integer = Number<uint32_t>();
        return node;
      case Primitive::Int64:
      case Primitive::UInt64:
      case Primitive::TimeSpan:
      case Primitive::DateTime:
        // All four keep their raw 64 bits, so a UInt64 from 2^63 on appears as a negative integer.
        node.integer = Number<int64_t>();
        return node;
      case Primitive::Char:
        node.integer = ReadChar();
        return node;
      case Primitive::Single:
        node.kind = Kind::Float;
        node.number = Number<float>();
        return node;
      case Primitive::Double:
        node.kind = Kind::Double;
        node.number = Number<double>();
        return node;
      case Primitive::Null:
        return {};
      case Primitive::String:
      case Primitive::Decimal:
        return MakeText(Text());
      default:
        throw ArchiveError("the archive has an unknown primitive type");
    }
  }

  // Stored as UTF-8.
  int64_t ReadChar() {
    const uint8_t first = Byte();
    // The first byte tells how many follow. For E2 82 AC that is two: E2 gives 2, 82 makes it
    // 0x82, and AC makes it 0x20AC.
    const int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : first >= 0xC0 ? 1 : 0;
    int64_t value = more == 0 ? first : first & (0x3F >> more);
    for (int i = 0; i < more; ++i) value = value << 6 | (Byte() & 0x3F);
    return value;
  }

  Node MakeText(std::string_view text) {
    m_graph.m_texts.push_back(text);
    Node node;
    node.kind = Kind::Text;
    node.index = static_cast<uint32_t>(m_graph.m_texts.size() - 1);
    return node;
  }

  Node Keep(uint32_t id, Node node) {
    m_graph.m_byId[id] = node;
    return node;
  }

  uint32_t Reserve(size_t count) {
    const size_t first = m_graph.m_nodes.size();
    // Checked before the resize, so a count that is too high allocates nothing.
    if (first + count > kMostMembers) throw ArchiveError("the archive has too many members");
    m_graph.m_nodes.resize(first + count);
    return static_cast<uint32_t>(first);
  }

  size_t Left() const { return m_bytes.size() - m_at; }
  void Skip(size_t count) {
    // Compares with what is left instead of adding to m_at first, so a huge count can't overflow
    // the sum.
    if (count > Left()) throw ArchiveError("the archive ends too early");
    m_at += count;
  }
  template <class T>
  T Number() {
    T value;
    const size_t at = m_at;
    Skip(sizeof value);
    // Copied, because a number may start at any byte and needn't be aligned for its type.
    std::memcpy(&value, m_bytes.data() + at, sizeof value);
    return value;
  }
  uint8_t Byte() { return Number<uint8_t>(); }
  uint32_t Id() { return Number<uint32_t>(); }
  size_t Count() {
    const auto count = Number<int32_t>();
    if (count < 0) throw ArchiveError("the archive has a negative length");
    return static_cast<size_t>(count);
  }
  size_t CountWithin(size_t bytesEach) {
    const size_t count = Count();
    // Refuses a count before anything is allocated for it: with nine bytes left and two for each,
    // four is the most.
    if (count > Left() / bytesEach) throw ArchiveError("the archive names more than it holds");
    return count;
  }
  // The length comes first, seven bits to a byte with the lowest first, and a set high bit means
  // that another byte follows. AC 02 is 44 + 2 * 128 = 300.
  std::string_view Text() {
    size_t length = 0;
    for (int shift = 0;; shift += 7) {
      const uint8_t byte = Byte();
      // Shifts of 0 to 28 allow five bytes of length; a sixth one throws.
      if (shift > 28) throw ArchiveError("the archive has a text of impossible length");
      length |= static_cast<size_t>(byte & 0x7F) << shift;
      if (!(byte & 0x80)) break;
    }
    const size_t at = m_at;
    Skip(length);
    // A view into the payload, not a copy.
    return m_bytes.substr(at, length);
  }

  ArchiveGraph& m_graph;
  std::string_view m_bytes;
  size_t m_at = 0;
  size_t m_nulls = 0;
  std::unordered_map<uint32_t, uint32_t> m_classOfId;
};

ArchiveGraph::ArchiveGraph(std::string payload) : m_payload(std::move(payload)) {
  if (m_payload.size() > kLargest) throw ArchiveError("the archive is too large");
  // The reader is gone after this line; what it found stays in the graph's tables.
  GraphReader(*this).Read();
}

const ArchiveGraph::Node& ArchiveGraph::Resolve(const Node& node) const {
  // Static, so that the reference returned for an unknown id stays valid.
  static const Node none{};
  const Node* at = &node;
  // A reference names an object, never another reference.
  if (at->kind != Kind::Reference) return *at;
  const auto found = m_byId.find(at->index);
  return found == m_byId.end() ? none : found->second;
}

const ArchiveGraph::Node* ArchiveGraph::FindMember(const Node& object, std::string_view name) const {
  const auto& names = MemberNames(object);
  for (size_t i = 0; i < names.size(); ++i)
    if (names[i] == name) return &Member(object, i);
  // Tells a member that the class doesn't have from one that is there and null.
  return nullptr;
}

}  // namespace game
