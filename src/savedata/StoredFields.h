// The fields of a stored record by name, on their way from an archive into a record of today.
#pragma once

#include <memory>
#include <string>

#include "engine/base/OrderedMap.h"
#include "engine/base/Reflection.h"
#include "savedata/ArchiveGraph.h"

namespace game {

// A field's value: still in the archive, or made by an upgrade.
class StoredValue {
 public:
  StoredValue() = default;
  StoredValue(std::shared_ptr<const ArchiveGraph> graph, const ArchiveGraph::Node& node)
      : m_graph(std::move(graph)), m_node(&node) {}
  template <class T>
  static StoredValue Of(T value) {
    StoredValue stored;
    stored.m_type = &engine::TypeOf<T>();
    stored.m_made = std::make_shared<T>(std::move(value));
    return stored;
  }

  // Throws an ArchiveError when the value doesn't fit the type; the target may then be half filled.
  void CopyTo(const engine::TypeInfo& type, void* target) const;
  template <class T>
  T As() const {
    T value{};
    CopyTo(engine::TypeOf<T>(), &value);
    return value;
  }

 private:
  std::shared_ptr<const ArchiveGraph> m_graph;
  const ArchiveGraph::Node* m_node = nullptr;
  const engine::TypeInfo* m_type = nullptr;
  std::shared_ptr<void> m_made;
};

class StoredFields {
 public:
  // Throws when there is no such field.
  template <class T>
  T Get(const std::string& name) const {
    const StoredValue* value = m_values.Find(name);
    if (!value) throw ArchiveError("the archive lacks the field " + name);
    return value->As<T>();
  }
  template <class T>
  void Set(const std::string& name, T value) {
    m_values[name] = StoredValue::Of(std::move(value));
  }
  // Throws when the name is taken.
  void Add(const std::string& name, StoredValue value);
  auto begin() const { return m_values.begin(); }
  auto end() const { return m_values.end(); }

 private:
  engine::OrderedMap<std::string, StoredValue> m_values;
};

// A record as it stands in an archive.
struct StoredRecord {
  int majorVersion = 0;
  int minorVersion = 0;
  StoredFields fields;  // under today's names, if the type has renamed some
};
StoredRecord ReadArchive(std::string payload, const engine::TypeInfo& type);

}  // namespace game
