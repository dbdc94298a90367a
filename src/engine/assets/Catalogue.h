// Which file holds which asset. data/README.md tells the rules.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/Yaml.h"

namespace engine {

struct CatalogueEntry {
  std::string path;  // below its folder
  std::string file;  // where it can be opened
  std::string name;  // without folder and ending
  // Only of an asset that shares its file with others: its class and description.
  std::string className;
  std::shared_ptr<const Yaml> content;
};

class Catalogue {
 public:
  // What lies in a later folder replaces what an earlier one has under the same address.
  void AddFolder(const std::string& folder);
  void AddFile(const std::string& folder, const std::string& path);

  const CatalogueEntry* Find(const std::string& address) const;
  const CatalogueEntry* FindBuiltIn(const std::string& path) const;
  const std::map<std::string, CatalogueEntry>& BuiltIns() const { return m_builtIns; }
  // The addresses that the label names, in the order of their paths.
  std::vector<std::string> Labelled(const std::string& label) const;

 private:
  void ReadRules(const std::string& folder);
  void AddList(const std::string& file, const std::string& path);
  void Add(CatalogueEntry entry);

  struct Rules {
    std::vector<std::string> shortNames;
    std::map<std::string, std::vector<std::string>> labels;
    FIELDS(Rules, shortNames, labels)
  } m_rules;
  std::unordered_map<std::string, CatalogueEntry> m_entries;  // by address
  std::map<std::string, CatalogueEntry> m_builtIns;           // by path below Resources/, without ending
};

// Reads a list of entries, each of which begins with a line of its own: at the margin, or below another key.
// Entries that are no YAML are logged and left out. Throws YamlError when nothing can be read.
Yaml ParseEntries(std::string text, const std::string& file, bool areBelowKey);

}  // namespace engine
