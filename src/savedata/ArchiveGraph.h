// The objects of a serialised archive, read from the .NET Remoting Binary Format without building any class:
// a file may come from anywhere, so only what the save records ask for is ever taken from it.
#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace game {

class ArchiveError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

class ArchiveGraph {
 public:
  enum class Kind : uint8_t { Null, Integer, Float, Double, Text, Object, Array, Reference };

  struct Node {
    Kind kind = Kind::Null;
    uint32_t index = 0;  // of a text, an object or an array; the id of a reference
    union {
      int64_t integer = 0;
      double number;
    };
  };

  // Throws an ArchiveError when the bytes aren't a whole archive. Needs little more memory than they do.
  explicit ArchiveGraph(std::string payload);

  const Node& Root() const { return Resolve(m_root); }
  // Follows references.
  const Node& Resolve(const Node& node) const;

  std::string_view TextOf(const Node& text) const { return m_texts[text.index]; }
  const std::string& ClassOf(const Node& object) const {
    return m_classes[m_objects[object.index].classIndex].name;
  }
  // Names and values of an object's members, in stored order.
  const std::vector<std::string>& MemberNames(const Node& object) const {
    return m_classes[m_objects[object.index].classIndex].members;
  }
  const Node& Member(const Node& object, size_t index) const {
    return m_nodes[m_objects[object.index].first + index];
  }
  const Node* FindMember(const Node& object, std::string_view name) const;
  size_t ArrayLength(const Node& array) const { return m_arrays[array.index].count; }
  const Node& Element(const Node& array, size_t index) const {
    return m_nodes[m_arrays[array.index].first + index];
  }

 private:
  friend class GraphReader;
  struct MemberType {
    uint8_t binaryType = 0;
    uint8_t primitive = 0;
  };
  struct Class {
    std::string name;
    std::vector<std::string> members;
    std::vector<MemberType> types;
  };
  struct Object {
    uint32_t classIndex;
    uint32_t first;
  };
  struct Array {
    uint32_t first;
    uint32_t count;
  };

  std::string m_payload;
  std::vector<Node> m_nodes;
  std::vector<std::string_view> m_texts;
  std::vector<Class> m_classes;
  std::vector<Object> m_objects;
  std::vector<Array> m_arrays;
  std::unordered_map<uint32_t, Node> m_byId;
  Node m_root;
};

}  // namespace game
