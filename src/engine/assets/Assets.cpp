/*
 * Turns addresses into shared assets and remembers them, so that a second load gives the same one.
 * LoadAny looks among the loaded ones, then in the catalogue; Open reads the file, and Make builds
 * the object, reads its fields and tells it when all is read. Reading a field that refers to
 * another asset comes back to LoadAny through ReadReference, so loads nest. g_state belongs to one
 * world and is emptied at its reset, while g_program keeps the catalogue and parsed files of the
 * data folder. Written files lie in a second folder whose entries replace those with the same
 * address.
 */
#include "engine/assets/Assets.h"

#include <chrono>
#include <cstdio>
#include <deque>
#include <filesystem>

#include "engine/assets/Catalogue.h"
#include "engine/assets/WrittenAssets.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

struct Request {
  std::string address;
  TaskSource<std::shared_ptr<Asset>> answer;
};

struct State {
  std::string folder = "data";
  bool isAnswering = false;  // AnswerRequests runs, or will
  bool steppedByHand = false;
  std::unique_ptr<Catalogue> catalogue;  // none until first asked for
  // By address. One that is broken stays as none, so that its mistakes are told once.
  std::unordered_map<std::string, std::shared_ptr<Asset>> loaded, loadedBuiltIns;
  std::deque<Request> requests;
  int loading = 0;                            // assets that are being read
  std::vector<std::shared_ptr<Asset>> fresh;  // read, but not yet told so
};
State g_state;
// The state is swapped out before the assets are released, so that whatever they ask for meanwhile
// goes to the new one. Only the folder is carried over: steppedByHand falls back to false, and
// requests still waiting are dropped.
AT_START(World::OnReset([] {
  State old = std::exchange(g_state, {});
  g_state.folder = std::move(old.folder);
  for (const auto* loaded : {&old.loaded, &old.loadedBuiltIns})
    for (const auto& [address, asset] : *loaded)
      if (asset) asset->Release();
}));

// The program's own files stay as they are while it runs, so this outlives the world.
struct ProgramFiles {
  std::unique_ptr<Catalogue> catalogue;
  std::unordered_map<std::string, std::shared_ptr<const Yaml>> parsed;
} g_program;

std::string WrittenFolder() { return Application::DataFolder() + "/assets"; }

Catalogue& TheCatalogue() {
  auto& catalogue = g_state.catalogue;
  if (!catalogue) {
    if (!g_program.catalogue) {
      g_program.catalogue = std::make_unique<Catalogue>();
      g_program.catalogue->AddFolder(g_state.folder);
    }
    // Each world starts from a copy of the program's catalogue, so entries for written files never
    // get into the one that outlives it. The written folder is added last, since a later entry
    // replaces an earlier one.
    catalogue = std::make_unique<Catalogue>(*g_program.catalogue);
    catalogue->AddFolder(WrittenFolder());
  }
  return *catalogue;
}

// Such as an atlas: one that is nothing but entries with names.
bool IsList(const std::string& className) {
  const ClassInfo* assetClass = FindClass(className);
  if (!assetClass || !assetClass->type) return false;
  const std::vector<FieldInfo>& fields = assetClass->type().fields;
  return fields.size() == 1 && fields[0].type().kind == TypeKind::Map;
}

// What the file says below its first line. Throws YamlError.
std::shared_ptr<const Yaml> Parse(const std::string& text, const std::string& file,
                                  const std::string& className) {
  auto& parsed = g_program.parsed;
  if (const auto known = parsed.find(file); known != parsed.end()) return known->second;
  // In a list the entries stand below a key, and a faulty one is left out instead of losing the
  // whole file.
  const auto content =
      std::make_shared<Yaml>(IsList(className) ? ParseEntries(text, file, true) : Yaml::Parse(text, file));
  // The class has done its work by now and would otherwise be read as a field.
  content->Take("class");
  // A game that people play reads each file once; tests read it once in each world.
  if (g_state.steppedByHand && file.starts_with(g_state.folder + "/")) parsed[file] = content;
  return content;
}

// The class that the first line names, comments aside; empty for plain texts.
std::string ClassNamed(std::string_view text) {
  constexpr std::string_view kMark = "class:";
  // Skips whole comment lines. A comment without a line break ends the text, hence the min with
  // its size.
  for (text = Trim(text); text.starts_with('#'); text = Trim(text))
    text.remove_prefix(std::min(text.find('\n'), text.size()));
  if (!text.starts_with(kMark)) return "";
  text = Trim(text.substr(kMark.size(), text.find('\n') - kMark.size()));
  // The name ends at a space or a comment: "class: Sprite # small" gives "Sprite".
  return std::string(text.substr(0, text.find_first_of(" #")));
}

// Null for a class that nobody has registered.
const ClassInfo* ClassAt(const CatalogueEntry& entry) {
  std::string name = entry.className;
  // A list's entry already knows its class. For a file of its own the start is enough, so the
  // class line must end within the first 1024 bytes.
  if (!entry.content) {
    char start[1024];
    const std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::fopen(entry.file.c_str(), "rb"),
                                                               std::fclose);
    const size_t length = file ? std::fread(start, 1, sizeof start, file.get()) : 0;
    name = ClassNamed(WithoutMark({start, length}));
  }
  return name.empty() ? &ClassOf<TextAsset>() : FindClass(name);
}

void AnswerRequests() {
  using Clock = std::chrono::steady_clock;
  const auto end = Clock::now() + std::chrono::milliseconds(8);
  auto& requests = g_state.requests;
  // Time is looked at only between requests, so a load that has begun is finished even when it
  // takes longer than the 8 ms.
  while (!requests.empty() && (g_state.steppedByHand || Clock::now() < end)) {
    // Taken off the queue before it is answered, because whoever gets the answer may add requests
    // while this runs.
    const Request request = std::move(requests.front());
    requests.pop_front();
    request.answer.SetResult(Assets::LoadAny(request.address));
  }
  // Whoever was answered may have asked again: one budget a frame serves them all.
  g_state.isAnswering = !requests.empty();
  if (g_state.isAnswering) PostToMainThread(AnswerRequests);
}

// A relative path that can't climb out of its folder. Slashes are put around it so that ".." is
// found at either end too: "a/.." becomes "/a/../", whereas "a..b" passes.
bool IsInside(std::string_view path) {
  return !path.empty() && !path.starts_with('/') && !path.ends_with('/') &&
         ("/" + std::string(path) + "/").find("/../") == std::string::npos;
}

}  // namespace

// Needs m_class, which Make sets before it calls this.
void Asset::Read(AssetSource& source) {
  if (m_class->type) source.YamlReader::Read(source.Content(), dynamic_cast<void*>(this), m_class->type());
}

std::string AssetSource::ReadReference(const std::string& text, void* reference, const TypeInfo& type) {
  if (type.kind != TypeKind::AssetReference) return YamlReader::ReadReference(text, reference, type);
  std::shared_ptr<Asset> asset = Assets::LoadAny(text);
  if (!asset) return "there is no asset '" + text + "'";
  // An empty answer means success; any other text is the mistake to be reported. When the asset is
  // of another class, refer leaves the reference as it was.
  return type.refer(reference, &asset) ? "" : "'" + text + "' is no " + type.name;
}

void Asset::Release() {
  if (!m_class || !m_class->type) return;
  // Overwrites the declared fields with fresh default values, which drops the references they
  // held. A type that can't be both created and copied is left alone.
  for (const FieldInfo& field : m_class->type().fields) {
    const TypeInfo& type = field.type();
    if (type.copy && type.create) type.copy(field.In(dynamic_cast<void*>(this)), AnyValue(type).Get());
  }
}

namespace {
// While one of these exists, assets that are read aren't told so.
struct Reading {
  Reading() { ++g_state.loading; }
  ~Reading() { --g_state.loading; }
};
}  // namespace

void Assets::Make(const std::string& className, AssetSource source, const std::string& address,
                  std::shared_ptr<Asset>& place) {
  const ClassInfo* assetClass = FindClass(className);
  const detail::AssetMaker make = assetClass ? detail::FindAssetMaker(*assetClass) : nullptr;
  if (!make) return source.Report(source.Content(), "there is no asset class '" + className + "'");
  // Filling the place now lets a nested load of the same address find this object instead of
  // starting over. The local pointer keeps the asset alive whatever becomes of the place.
  const std::shared_ptr<Asset> asset = place = make(source);
  if (!asset) return;
  asset->m_address = address;
  asset->m_name = source.Name();
  asset->m_class = assetClass;
  // Reading it may load others, which may refer back to it. The outermost one tells them all.
  auto& fresh = g_state.fresh;
  fresh.push_back(asset);
  {
    const Reading reading;
    asset->Read(source);
  }
  // If A refers to B, B's Make ends here with loading at 1, and A's goes on with 0. It then tells
  // A first and B second, so A's OnLoad finds B read but can't count on B's OnLoad having run.
  if (g_state.loading > 0) return;
  // Assets that an OnLoad loads are only appended to the list, and this loop reaches them too.
  const Reading reading;
  for (size_t i = 0; i < fresh.size(); ++i) {
    const std::shared_ptr<Asset> next = fresh[i];  // the list may grow
    next->OnLoad();
  }
  fresh.clear();
}

// The asset is put in its place before it is read, since what it refers to may refer back.
std::shared_ptr<Asset> Assets::Open(const CatalogueEntry& entry, const std::string& address,
                                    std::shared_ptr<Asset>& place) {
  if (entry.content) {
    Make(entry.className, {entry.file, entry.name, entry.content}, address, place);
    return place;
  }
  // The returns without an asset leave the place empty, and LoadAny then answers none without
  // trying again.
  auto text = ReadText(entry.file);
  if (!text) {
    Log::Error("{0} can't be read", entry.file);
    return nullptr;
  }
  const std::string className = ClassNamed(*text);
  if (className.empty() && entry.file.ends_with(".yaml")) {
    Log::Error("{0}:1:1: the file must begin with its class, as in \"class: ObjectTemplate\"", entry.file);
    return nullptr;
  }
  if (className.empty()) {
    const auto asset = std::make_shared<TextAsset>();
    asset->text = std::move(*text);
    asset->m_address = address;
    asset->m_name = entry.name;
    return place = asset;
  }
  try {
    Make(className, {entry.file, entry.name, Parse(*text, entry.file, className)}, address, place);
  } catch (const std::exception& error) {
    Log::Write(LogLevel::Error, error.what());
  }
  return place;
}

std::shared_ptr<Asset> Assets::LoadAny(std::string_view wanted) {
  const std::string address(wanted);
  // A remembered none is returned as well.
  if (const auto known = g_state.loaded.find(address); known != g_state.loaded.end()) return known->second;
  // The place is made in the map before the asset is opened. Nested loads may add to the map, but
  // an unordered_map keeps references to its elements valid as it grows.
  if (const CatalogueEntry* entry = TheCatalogue().Find(address))
    return Open(*entry, address, g_state.loaded[address]);
  // Only an address that the catalogue doesn't have is split: "Icons/Items#Sword" loads
  // "Icons/Items" and asks it for "Sword". The part isn't remembered here.
  const size_t mark = address.rfind('#');
  const auto whole = mark == std::string::npos ? nullptr : LoadAny(address.substr(0, mark));
  return whole ? whole->FindPart(address.substr(mark + 1)) : nullptr;
}

std::shared_ptr<Asset> Assets::LoadAnyBuiltIn(std::string_view wanted) {
  const std::string path(wanted);
  auto& loaded = g_state.loadedBuiltIns;
  if (const auto known = loaded.find(path); known != loaded.end()) return known->second;
  const CatalogueEntry* entry = TheCatalogue().FindBuiltIn(path);
  return entry ? Open(*entry, path, loaded[path]) : nullptr;
}

Task<std::shared_ptr<Asset>> Assets::LoadAnyAsync(std::string address) {
  // Only the first request posts AnswerRequests; later ones join the queue that it is going to
  // work through.
  if (!std::exchange(g_state.isAnswering, true)) PostToMainThread(AnswerRequests);
  g_state.requests.push_back({std::move(address), {}});
  return g_state.requests.back().answer.GetTask();
}

bool Assets::Exists(std::string_view address) { return TheCatalogue().Find(std::string(address)) != nullptr; }

bool Assets::Locate(const std::vector<std::string>& keys, std::vector<AssetLocation>& found,
                    bool (*accepts)(const ClassInfo&)) {
  std::vector<std::string> addresses;
  for (const std::string& key : keys) {
    for (std::string& address : TheCatalogue().Labelled(key)) addresses.push_back(std::move(address));
    // A key may be a label and an address at once, and then counts as both.
    if (Exists(key)) addresses.push_back(key);
  }
  for (const std::string& address : addresses) {
    const auto isSame = [&](const AssetLocation& other) { return other.address == address; };
    // What the caller had in the list before counts too, so several calls can gather into one list
    // without doubles.
    if (std::any_of(found.begin(), found.end(), isSame)) continue;
    // Find can't fail here, since the addresses come from the catalogue itself or have passed
    // Exists.
    const ClassInfo* assetClass = ClassAt(*TheCatalogue().Find(address));
    if (assetClass && accepts(*assetClass)) found.push_back({address, assetClass});
  }
  return !addresses.empty();
}

std::vector<std::string> Assets::BuiltInsIn(std::string_view folder) {
  std::vector<std::string> paths;
  // With the slash, "Config" doesn't take in "Configs/A".
  const std::string start = std::string(folder) + "/";
  for (const auto& [path, entry] : TheCatalogue().BuiltIns())
    if (path.starts_with(start)) paths.push_back(path);
  return paths;
}

bool Assets::Write(std::string_view address, std::string_view text) {
  const std::string path(address);
  const std::string file = WrittenFolder() + "/" + path;
  // The path is checked first, so one that leads out of the folder writes nothing.
  if (!IsInside(path) || !WriteFile(file, text)) return false;
  Catalogue& catalogue = TheCatalogue();
  catalogue.AddFile(WrittenFolder(), path);
  const auto isOld = [&](const CatalogueEntry* entry) { return entry && entry->file == file; };
  // Forgets what was loaded from this file, broken ones included, so that the next load reads it
  // anew. Comparing files rather than addresses also catches shortened addresses and all entries
  // of a list. Those who hold the old asset keep it.
  std::erase_if(g_state.loaded, [&](const auto& known) { return isOld(catalogue.Find(known.first)); });
  std::erase_if(g_state.loadedBuiltIns,
                [&](const auto& known) { return isOld(catalogue.FindBuiltIn(known.first)); });
  return true;
}

bool WrittenAssets::Exists(std::string_view address) {
  const CatalogueEntry* entry = TheCatalogue().Find(std::string(address));
  return entry && entry->file.starts_with(WrittenFolder() + "/");
}

bool WrittenAssets::Remove(std::string_view address) {
  if (!Exists(address)) return false;
  const std::string name(address);
  std::error_code error;
  if (!std::filesystem::remove(TheCatalogue().Find(name)->file, error)) return false;
  // The next load goes to a newly built catalogue, in which the data folder's file of that
  // address, if there is one, counts again.
  g_state.loaded.erase(name);
  g_state.catalogue = nullptr;  // it has forgotten what the file replaced
  return true;
}

bool Assets::WriteBuiltIn(std::string_view path, std::string_view text) {
  // The prefix makes the catalogue file it among the built-ins, whose paths have no ending:
  // "Config/Version.txt" is then loaded as "Config/Version".
  return Write("Resources/" + std::string(path), text);
}

void Assets::UnloadUnused() {
  // A count of 1 means that only the map holds it. Letting go of one asset may free those it
  // referred to, so the pass is repeated until nothing goes. Broken ones have a count of 0 and
  // stay remembered.
  for (auto* loaded : {&g_state.loaded, &g_state.loadedBuiltIns})
    while (std::erase_if(*loaded, [](const auto& entry) { return entry.second.use_count() == 1; }) > 0) {
    }
}

void Assets::SetFolder(std::string path) {
  // Also forgets steppedByHand, so SetSteppedByHand has to be called after this.
  g_program = {};
  g_state = {};
  g_state.folder = std::move(path);
}

void Assets::SetSteppedByHand(bool on) { g_state.steppedByHand = on; }

}  // namespace engine
