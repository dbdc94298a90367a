/*
 * Finds out which assets lie in a folder and under which address, without loading them. AddFolder
 * reads the folder's rules and then sends each file through AddFile, which passes plain files
 * straight to Add and list files through AddList, one entry per asset. Add works out the address
 * and files the entry among the built-ins or the others, where a later one replaces an earlier
 * one. A list with mistakes is parsed again and again, with one faulty entry blanked each time, so
 * that the rest stays usable.
 */
#include "engine/assets/Catalogue.h"

#include <algorithm>
#include <filesystem>

#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace engine {

namespace {

constexpr std::string_view kBuiltIns = "Resources/";
constexpr std::string_view kRules = "catalogue.yaml";
constexpr std::string_view kYaml = ".yaml", kList = ".list.yaml";

std::string WithoutYaml(std::string_view path) {
  if (path.ends_with(kYaml)) path.remove_suffix(kYaml.size());
  return std::string(path);
}

std::string WithoutEnding(const std::string& path) {
  // Only a dot behind the last slash begins an ending: "a/b.txt" becomes "a/b", but "v1.2/b"
  // stays.
  const size_t slash = path.rfind('/'), dot = path.rfind('.');
  const bool hasEnding = dot != std::string::npos && (slash == std::string::npos || dot > slash);
  return hasEnding ? path.substr(0, dot) : path;
}

bool LiesIn(std::string_view path, std::string_view folder) {
  // The folder must end at a slash or with the path: "Maps" holds "Maps/A" but not "MapsOld/A".
  return path.starts_with(folder) && (path.size() == folder.size() || path[folder.size()] == '/');
}

// None when it can't be read or isn't YAML, which is logged.
std::shared_ptr<Yaml> ReadYaml(const std::string& file) {
  const auto text = ReadText(file);
  if (!text) return nullptr;
  try {
    return std::make_shared<Yaml>(file.ends_with(kList) ? ParseEntries(*text, file, false)
                                                        : Yaml::Parse(*text, file));
  } catch (const YamlError& error) {
    Log::Write(LogLevel::Error, error.what());
    return nullptr;
  }
}

// Empty when the text is YAML, else what is wrong.
std::string ProblemOf(const std::string& text, const std::string& file) {
  try {
    Yaml::Parse(text, file);
    return "";
  } catch (const YamlError& error) {
    return error.what();
  }
}

// Where the text's entries begin, and its end.
std::vector<size_t> FindEntries(std::string_view text, bool areBelowKey) {
  std::vector<size_t> starts;
  size_t margin = 0;  // of the entries
  for (size_t line = 0; line < text.size(); line = std::min(text.find('\n', line), text.size() - 1) + 1) {
    const size_t first = std::min(text.find_first_not_of(" \t", line), text.size() - 1);
    // Comments, empty lines and closing brackets start no entry; a bracket at the margin still
    // belongs to the entry above it.
    if (std::string_view("#\r\n}]").find(text[first]) != std::string_view::npos) continue;
    // Below a key, the first indented line sets the margin. In "class: Atlas", "entries:", "  a:
    // 1", "  b: 2" it is 2, so the entries start at 22 and 29, and the end of the text, 36, is
    // added last.
    if (areBelowKey && margin == 0) margin = first - line;
    if (first - line <= margin && (margin > 0 || !areBelowKey)) starts.push_back(line);
  }
  starts.push_back(text.size());
  return starts;
}

// The parser stumbles somewhere behind the mistake: the faulty entry is the first that can't be the last. Its
// lines stay, so that later mistakes are told with theirs.
bool LeaveOutFaultyEntry(std::string& text, const std::string& file, bool areBelowKey) {
  const std::vector<size_t> starts = FindEntries(text, areBelowKey);
  // Searches by halves, taking it that a text once broken stays so as it grows. With starts 22, 29
  // and 36 and a mistake in the second entry, the text parses up to 29 but not up to 36, so 29 to
  // 35 is at fault.
  const auto end = std::partition_point(starts.begin(), starts.end(), [&](size_t start) {
    return ProblemOf(text.substr(0, start), file).empty();
  });
  // Either the mistake lies before the first entry, or no cut shows one; there is no entry to
  // blank.
  if (end == starts.begin() || end == starts.end()) return false;
  const size_t last = text.find_last_not_of(" \t\r\n", *end - 1);  // or the next entry's line would be told
  Log::Write(LogLevel::Error, ProblemOf(text.substr(0, last + 1), file));
  for (size_t i = *(end - 1); i < *end; ++i)
    if (text[i] != '\n') text[i] = ' ';
  return true;
}

}  // namespace

Yaml ParseEntries(std::string text, const std::string& file, bool areBelowKey) {
  for (;;) {
    try {
      return Yaml::Parse(text, file);
    } catch (const YamlError&) {
      // When no entry can be blamed, the parser's error goes on to the caller.
      if (!LeaveOutFaultyEntry(text, file, areBelowKey)) throw;
    }
  }
}

void Catalogue::AddFolder(const std::string& folder) {
  namespace fs = std::filesystem;
  // The rules come first because Add shortens addresses by them as the files come in.
  ReadRules(folder);
  std::error_code error;
  // Cuts the folder and its slash off: "data/Maps/A.csv" becomes "Maps/A.csv". The folder must be
  // given without a slash at its end.
  const size_t start = folder.size() + 1;
  for (fs::recursive_directory_iterator at(folder, error), end; !error && at != end; at.increment(error))
    if (at->is_regular_file(error)) AddFile(folder, at->path().string().substr(start));
}

void Catalogue::ReadRules(const std::string& folder) {
  const std::string file = folder + "/" + std::string(kRules);
  // Without a readable rules file, the rules read before stay in force.
  if (const auto content = ReadYaml(file)) YamlReader(file).Read(*content, m_rules);
}

void Catalogue::AddFile(const std::string& folder, const std::string& path) {
  const std::string file = folder + "/" + path;
  if (path == kRules || path.ends_with(".md")) return;
  if (path.ends_with(kList)) return AddList(file, path);
  Add({path, file});
}

// Many small assets in one file: a class, then each asset's name with its description, which may name
// another class.
void Catalogue::AddList(const std::string& file, const std::string& path) {
  const auto content = ReadYaml(file);
  if (!content) return;
  const Yaml* className = content->Find("class");
  if (!className) return YamlReader(file).Report(*content, "a list begins with the class of its assets");
  const size_t slash = path.rfind('/');
  const std::string folder = slash == std::string::npos ? "" : path.substr(0, slash + 1);
  for (size_t i = 0; i < content->items.size(); ++i) {
    if (&content->items[i] == className) continue;
    Yaml& description = content->items[i];
    const Yaml* ownClass = description.Find("class");
    // Copied before Take removes the key that ownClass points to.
    std::string name = (ownClass ? ownClass : className)->text;
    description.Take("class");
    // The pointer leads to this one description but shares ownership of the whole file's tree. The
    // list's own name isn't part of the path: "Sword" in "Items/All.list.yaml" becomes
    // "Items/Sword".
    Add({folder + content->keys[i], file, "", std::move(name), {content, &description}});
  }
}

void Catalogue::Add(CatalogueEntry entry) {
  std::string address = WithoutYaml(entry.path);
  // Without a slash rfind gives npos, and adding 1 wraps to 0, the whole address.
  entry.name = WithoutEnding(address.substr(address.rfind('/') + 1));
  if (address.starts_with(kBuiltIns)) {
    m_builtIns[WithoutEnding(address.substr(kBuiltIns.size()))] = std::move(entry);
    return;
  }
  // The rules work one after another on what is left: with "UI" and then "Shop", "UI/Shop/Icon"
  // ends as "Icon". entry.path stays whole, and labels go by that.
  for (const std::string& folder : m_rules.shortNames)
    if (LiesIn(address, folder)) address.erase(0, folder.size() + 1);
  m_entries[address] = std::move(entry);
}

const CatalogueEntry* Catalogue::Find(const std::string& address) const {
  const auto found = m_entries.find(address);
  return found == m_entries.end() ? nullptr : &found->second;
}

const CatalogueEntry* Catalogue::FindBuiltIn(const std::string& path) const {
  const auto found = m_builtIns.find(path);
  return found == m_builtIns.end() ? nullptr : &found->second;
}

std::vector<std::string> Catalogue::Labelled(const std::string& label) const {
  const auto places = m_rules.labels.find(label);
  if (places == m_rules.labels.end()) return {};
  // Sorts the result by path and names an asset once even if it lies in two of the label's places.
  std::map<std::string_view, std::string> found;  // by path
  for (const auto& [address, entry] : m_entries)
    for (const std::string& place : places->second)
      if (LiesIn(entry.path, place)) found[entry.path] = address;
  std::vector<std::string> addresses;
  for (auto& [path, address] : found) addresses.push_back(std::move(address));
  return addresses;
}

}  // namespace engine
