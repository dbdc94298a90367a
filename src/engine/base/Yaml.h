// Texts that people write: a YAML file as a tree that remembers its places, and a reader that fills values of
// any described type from it.
#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Reflection.h"

namespace engine {

class YamlError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

struct Yaml {
  enum class Kind { Empty, Text, List, Map };
  Kind kind = Kind::Empty;
  int line = 0, column = 0;  // from 1
  std::string text;
  std::vector<std::string> keys;  // of a map, one for each item
  std::vector<Yaml> items;

  // None when this is no map or doesn't have the key.
  const Yaml* Find(std::string_view key) const;
  // Takes the key out of this map, if it is there.
  void Take(std::string_view key);
  // Throws YamlError with file, line and column when the text is no YAML.
  static Yaml Parse(const std::string& text, const std::string& file);
};

// Lists, maps and records are written as such. A record may also be a list of its fields' values in order, as
// in [1, 2, 3] for a vector; one with a single field may be that field's value. Enumerations stand by name,
// several flags as a list. Colours may be "#RRGGBB", "#RRGGBBAA" or a name, rotations [x, y, z] in degrees,
// and a vector with equal parts a single number. A field's leading m_ is left out.
//
// What is wrong is logged as an error with file, line and column, and keeps its value; the rest is read.
class YamlReader {
 public:
  explicit YamlReader(std::string file) : m_file(std::move(file)) {}
  virtual ~YamlReader() = default;

  template <class T>
  void Read(const Yaml& source, T& value) {
    Read(source, &value, TypeOf<T>());
  }
  void Read(const Yaml& source, void* value, const TypeInfo& type);
  // One field of a record; false when it has none of this name.
  bool ReadField(const Yaml& source, void* record, const TypeInfo& type, std::string_view name);

  void Report(const Yaml& place, const std::string& problem) const;
  const std::string& File() const { return m_file; }

 protected:
  // Sets the reference to what the text names. An answer that isn't empty tells what is wrong.
  virtual std::string ReadReference(const std::string& text, void* reference, const TypeInfo& type);

 private:
  void Expected(const Yaml& source, const std::string& what) const;
  void ReadText(const Yaml& source, void* value, const TypeInfo& type);
  void ReadEnum(const Yaml& source, void* value, const TypeInfo& type);
  void ReadRecord(const Yaml& source, void* record, const TypeInfo& type);
  void ReadList(const Yaml& source, void* list, const TypeInfo& type);
  void ReadMap(const Yaml& source, void* map, const TypeInfo& type);
  void ReadVariant(const Yaml& source, void* pointer, const TypeInfo& type);

  std::string m_file;
};

}  // namespace engine
